import { useMemo } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { isAdministrator } from '@/core/roles'
import { useAuthStore } from '@/core/session'
import { useDeals } from '@/data/deals'
import { type DealMessage, isChatBubble } from '@/domain/deals'
import { useAudioPlayer } from '@/platform/media'
import { ChatHeader, ChatView, Text } from '@/ui'

import { describeVisitStep } from '../panel/AppointmentRow'
import { HistoryRows } from '../panel/HistoryRows'
import { describePriceStep } from '../panel/PriceRow'
import { DealMessageRow, PlayerContext, readOutMessage } from './DealMessageRow'
import { DealRoomContext, type DealRoomRoute, useDealRoom, useRoom } from './dealRoom'
import { isNoDeal, Waiting } from './Waiting'

/** Whether the user is an administrator who reads a deal between others. */
export function useIsOnlyReader(dealId: number | null): boolean {
  const isAdmin = useAuthStore(({ user }) => isAdministrator(user))
  const { data: own } = useDeals({ during: 'mounted', enabled: isAdmin })
  return isAdmin && !own?.some(({ id }) => id === dealId)
}

/** Read-only view of a deal between others, for administrators. */
export function DealReader({ onLeave, ...route }: DealRoomRoute & { onLeave: () => void }) {
  const { t } = useI18n()
  const player = useAudioPlayer()
  const { room, chat } = useDealRoom(route)
  const { dealId, title, messages } = room
  const bubbles = useMemo(() => messages.filter(isChatBubble), [messages])
  return (
    <DealRoomContext value={room}>
      <PlayerContext value={player}>
        <ChatHeader
          overline={t('dealroom.chat.transactionHeader', { id: dealId })}
          title={title || t('dealroom.chat.defaultTitle')}
          onBack={onLeave}
        />
        {chat.data && !isNoDeal(chat.error) ? (
          <ChatView
            messages={bubbles}
            keyOf={keyOf}
            isMine={isNobodys}
            readOut={readOutMessage}
            renderMessage={renderMessage}
            isPeerTyping={false}
            header={history}
          >
            {null}
          </ChatView>
        ) : (
          <Waiting chat={chat} />
        )}
      </PlayerContext>
    </DealRoomContext>
  )
}

const keyOf = ({ key }: DealMessage) => key
const isNobodys = () => false

const renderMessage = (message: DealMessage) => (
  <View>
    <Text variant="caption" style={styles.sender}>
      {message.senderName}
    </Text>
    <DealMessageRow message={message} isMine={false} />
  </View>
)

function History() {
  const { t } = useI18n()
  const { bidEntries, appointmentEntries } = useRoom().negotiation
  return (
    <View style={styles.history}>
      <Text variant="overline">{t('dealroom.chat.appointmentSection')}</Text>
      {appointmentEntries.length === 0 && <Text variant="caption">{t('dealroom.chat.noAppointmentProposals')}</Text>}
      <HistoryRows entries={appointmentEntries} describe={describeVisitStep} />
      <Text variant="overline">{t('dealroom.chat.priceSection')}</Text>
      {bidEntries.length === 0 && <Text variant="caption">{t('dealroom.chat.noPriceProposals')}</Text>}
      <HistoryRows entries={bidEntries} describe={describePriceStep} />
    </View>
  )
}

const history = <History />

const styles = StyleSheet.create({
  sender: { marginHorizontal: 16 },
  history: { gap: 8, paddingHorizontal: 16, paddingBottom: 20 },
})
