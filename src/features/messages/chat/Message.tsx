import { memo, useMemo } from 'react'

import { formatDate } from '@/core/dates'
import { type ContactMessage, groupedReactionEmojis } from '@/domain/messages'
import { type BubbleBox, ChatBubble } from '@/ui'

import { ContactMessageAttachment } from './ContactMessageAttachment'

type MessageProps = {
  message: ContactMessage
  isMine: boolean
  peerName: string
  /** Highlighted while its reaction is being chosen. */
  isRaised: boolean
  onLongPress: (messageId: number, box: BubbleBox) => void
}

export const Message = memo(function Message({ message, isMine, peerName, isRaised, onLongPress }: MessageProps) {
  const { id, text, attachment, createdAt, isRead, reactions } = message
  // The service has no id yet for a message that is being sent.
  const react = useMemo(() => (id > 0 ? (box: BubbleBox) => onLongPress(id, box) : undefined), [id, onLongPress])
  return (
    <ChatBubble
      isMine={isMine}
      sender={peerName}
      text={text}
      time={formatDate(createdAt || null, 'time', 'pl') ?? ''}
      isRead={isRead}
      reactions={groupedReactionEmojis(reactions).join(' ')}
      onLongPress={react}
      isRaised={isRaised}
    >
      {attachment && <ContactMessageAttachment attachment={attachment} isMine={isMine} />}
    </ChatBubble>
  )
})
