import { StyleSheet } from 'react-native'

import { failureText } from '@/core/api'
import { type IsCurrent, useHasPassed, useTask } from '@/core/hooks'
import { t, useI18n } from '@/core/i18n'
import { currentSession } from '@/core/query'
import { postDealroomTextMessage, refetchDeal, setOfferStatusPending } from '@/data/deals'
import { describeLostBookings } from '@/data/listing'
import { haptic } from '@/platform/haptics'
import { Button, Card, confirm, showDialog, Text } from '@/ui'

import { useRoom } from '../chat/dealRoom'

/** After the visit the owner may take the listing off the market for this buyer. */
export function ReserveCard() {
  const { t } = useI18n()
  const { dealId, offerId, deal, messages, negotiation } = useRoom()
  const visit = negotiation.acceptedAppointmentEntry?.event.proposedDate
  const isOver = useHasPassed(visit ? Date.parse(visit) : null)
  const { isBusy, run } = useTask(isCurrent => reserve(dealId, offerId!, isCurrent))
  // Without the note the buyer doesn't know of the reservation, and another attempt posts it.
  const note = t('dealroom.chat.reserveWithdraw.chatNote')
  const isDone = deal?.isReserved && messages.some(({ text }) => text === note)
  if (!isOver || !deal?.isOwner || isDone || offerId === null || negotiation.isFinalized) return null
  return (
    <Card style={styles.card}>
      <Text variant="heading">{t('dealroom.chat.postPresentation.title')}</Text>
      <Text variant="caption">{t('dealroom.chat.postPresentation.body')}</Text>
      <Button title={t('dealroom.chat.postPresentation.cta')} isBusy={isBusy} onPress={run} />
    </Card>
  )
}

async function reserve(dealId: number, offerId: number, isCurrent: IsCurrent) {
  haptic('medium')
  const owner = currentSession()
  const losses = await describeLostBookings(offerId, dealId)
  if (!isCurrent()) return
  const isSure = await confirm({
    title: t('dealroom.chat.reserveWithdraw.alertTitle'),
    text: [t('dealroom.chat.reserveWithdraw.message'), losses].filter(Boolean).join('\n\n'),
    yes: t('dealroom.chat.reserveWithdraw.confirmButton'),
    isDestructive: true,
  })
  if (!isSure) return
  const reserved = await setOfferStatusPending({ offerId, dealId }, owner)
  if (!reserved.ok) return warn(failureText(reserved, t('dealroom.chat.reserveWithdraw.statusFailed')))
  // Posted after the change of status, because the buyer reads it as done.
  const noted = await postDealroomTextMessage(dealId, t('dealroom.chat.reserveWithdraw.chatNote'), owner)
  if (!noted.ok) warn(t('dealroom.chat.reserveWithdraw.chatNoteFailed'))
  await refetchDeal(dealId)
}

const warn = (text: string) => void showDialog({ title: t('dealroom.chat.alerts.warning'), text })

const styles = StyleSheet.create({ card: { gap: 12 } })
