import { useCallback, useMemo, useState } from 'react'

import { useOnFocus } from '@/core/hooks'
import { t, useI18n } from '@/core/i18n'
import { setActiveDealroomContext } from '@/core/push'
import { type DealMessage, isChatBubble, type Negotiation } from '@/domain/deals'
import { trackOpenChat } from '@/features/messages'
import { usePersonTrail } from '@/listing-ui/person'
import { useAudioPlayer } from '@/platform/media'
import { ChatHeader, ChatView, withHaptic } from '@/ui'

import { useArchivedAfterSale } from '../decision/useArchivedAfterSale'
import { DealChatInputBar } from './DealChatInputBar'
import { DealMessageRow, PlayerContext, readOutMessage } from './DealMessageRow'
import { DealChatMoreMenu, DealPartner } from './DealPartner'
import { DealRoomContext, type DealRoomRoute, hasPeerGone, useDealRoom } from './dealRoom'
import { DealTalk } from './DealTalk'
import { useDealNews } from './useDealNews'
import { isNoDeal, Waiting } from './Waiting'

/** Chat of a deal, with the state of the negotiation above the messages. */
export function DealChat({ onLeave, ...route }: DealRoomRoute & { onLeave: () => void }) {
  const { t } = useI18n()
  const { room, chat } = useDealRoom(route)
  const { dealId, offerId, viewerId, messages, peer } = room
  useOnFocus(() => visitDeal(dealId, offerId), offerId)
  useOnFocus(() => trackOpenChat(null))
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
  // Stable, because a new function would re-render everything above the messages. `trail.open` always does the same.
  const [openPerson] = useState(() => trail.open)
  const talk = useMemo(() => <DealTalk onOpenPerson={openPerson} />, [openPerson])
  const openMenu = withHaptic('selection', () => setIsMenuOpen(true))
  return (
    <DealRoomContext value={room}>
      <PlayerContext value={player}>
        <ChatHeader
          overline={t('dealroom.chat.transactionHeader', { id: dealId })}
          title={room.title || t('dealroom.chat.defaultTitle')}
          onBack={onLeave}
          more={peer.id === null ? undefined : { label: t('dealroom.chat.moreOptionsA11y'), onPress: openMenu }}
        />
        {chat.data && !isNoDeal(chat.error) ? (
          <ChatView
            messages={bubbles}
            keyOf={keyOf}
            isMine={isMine}
            readOut={readOutMessage}
            renderMessage={renderMessage}
            isPeerTyping={chat.data.isPartnerTyping}
            header={talk}
            headerCall={headerActionText(room.negotiation)}
          >
            {hasPeerGone(peer) ? null : <DealChatInputBar />}
          </ChatView>
        ) : (
          <Waiting chat={chat} />
        )}
      </PlayerContext>
      <DealPartner trail={trail} />
      <DealChatMoreMenu isOpen={isMenuOpen} onClose={() => setIsMenuOpen(false)} peer={peer} />
    </DealRoomContext>
  )
}

const keyOf = ({ key }: DealMessage) => key

/**
 * Text of the button that scrolls up to a pending proposal: proposals have no bubble, only the panel above the
 * messages.
 */
function headerActionText({ isOwnerDecisionDue, bidToAnswer, pricePanelState, appointmentToAnswer }: Negotiation) {
  if (isOwnerDecisionDue) return t('dealroom.ownerCta.hintTitle')
  // A rejected price can still be answered, but it isn't new.
  if (bidToAnswer && pricePanelState === 'PENDING') return t('dealroom.chat.eventProposedPrice')
  return appointmentToAnswer ? t('dealroom.chat.eventProposedAppointment') : undefined
}

let visit = {}

/** Mutes notifications about the deal on the screen. Returns the function that ends this. */
function visitDeal(dealId: number, offerId: number | null) {
  const own = (visit = {})
  setActiveDealroomContext({ dealId, offerId })
  return () => {
    // A chat that was opened on top of this one may have registered itself already.
    if (visit === own) setActiveDealroomContext({ dealId: null, offerId: null })
  }
}
