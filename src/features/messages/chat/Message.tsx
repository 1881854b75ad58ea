import { memo, useMemo } from 'react'

import { formatDate } from '@/core/dates'
import { type ContactMessage, groupedReactionEmojis } from '@/domain/messages'
import { type BubbleBox, ChatBubble } from '@/ui'

import { ContactMessageAttachment } from './ContactMessageAttachment'

type MessageProps = {
  message: ContactMessage
  isMine: boolean
  /** Of the other side. */
  peerName: string
  /** A reaction to it is being chosen. */
  isRaised: boolean
  onLongPress: (messageId: number, box: BubbleBox) => void
}

export const Message = memo(function Message({ message, isMine, peerName, isRaised, onLongPress }: MessageProps) {
  const { id, text, attachment, createdAt, isRead, reactions } = message
  // The service doesn't know a message yet that is on its way.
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
