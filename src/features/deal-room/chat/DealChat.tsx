import { useCallback, useMemo, useState } from 'react'

import { useOnFocus } from '@/core/hooks'
import { setActiveDealroomContext } from '@/core/push'
import { type DealMessage, isChatBubble } from '@/domain/deals'
import { usePersonTrail } from '@/listing-ui/person'
import { useAudioPlayer } from '@/platform/media'
import { chatColors, ChatView } from '@/ui'

import { useArchivedAfterSale } from '../decision/useArchivedAfterSale'
import { DealChatHeader } from './DealChatHeader'
import { DealChatInputBar } from './DealChatInputBar'
import { DealMessageRow, PlayerContext } from './DealMessageRow'
import { DealChatMoreMenu, PartnerCard } from './DealPartner'
import { DealRoomContext, type DealRoomRoute, useDealRoom } from './dealRoom'
import { DealTalk } from './DealTalk'
import { useDealNews } from './useDealNews'
import { Waiting } from './Waiting'

/** One deal: its messages, and above them where both sides stand. */
export function DealChat({ onLeave, ...route }: DealRoomRoute & { onLeave: () => void }) {
  const { room, chat } = useDealRoom(route)
  const { dealId, offerId, viewerId, messages, peer } = room
  useOnFocus(() => visitDeal(dealId, offerId), offerId)
  useDealNews(room, chat.data !== undefined)
  useArchivedAfterSale(room, chat.data !== undefined)

  const player = useAudioPlayer()
  const trail = usePersonTrail()
  const [isMenuOpen, setIsMenuOpen] = useState(false)
  const bubbles = useMemo(() => messages.filter(isChatBubble), [messages])
  const isMine = useCallback(({ senderId }: DealMessage) => senderId === viewerId, [viewerId])
  const renderMessage = useCallback(
    (message: DealMessage) => <DealMessageRow message={message} isMine={isMine(message)} />,
    [isMine],
  )
  // It does the same whenever it is asked, and a new one would draw everything above the messages again.
  const [openPerson] = useState(() => trail.open)
  const talk = useMemo(() => <DealTalk onOpenPerson={openPerson} />, [openPerson])
  return (
    <DealRoomContext value={room}>
      <PlayerContext value={player}>
        <DealChatHeader
          dealId={dealId}
          title={room.title}
          onBack={onLeave}
          onMore={peer.id === null ? undefined : () => setIsMenuOpen(true)}
        />
        {chat.data ? (
          <ChatView
            colors={chatColors.dark}
            messages={bubbles}
            keyOf={keyOf}
            isMine={isMine}
            renderMessage={renderMessage}
            isPeerTyping={chat.data.isPartnerTyping}
            header={talk}
          >
            <DealChatInputBar />
          </ChatView>
        ) : (
          <Waiting chat={chat} />
        )}
      </PlayerContext>
      <PartnerCard trail={trail} />
      <DealChatMoreMenu isOpen={isMenuOpen} onClose={() => setIsMenuOpen(false)} peer={peer} onLeave={onLeave} />
    </DealRoomContext>
  )
}

const keyOf = ({ key }: DealMessage) => key

let visit = {}

/** Notifications about the deal on the screen keep silent. Gives the way to end that. */
function visitDeal(dealId: number, offerId: number | null) {
  const own = (visit = {})
  setActiveDealroomContext({ dealId, offerId })
  return () => {
    // A chat that was opened on top of this one may be there already.
    if (visit === own) setActiveDealroomContext({ dealId: null, offerId: null })
  }
}
