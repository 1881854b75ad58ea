import { useEffect, useRef } from 'react'

import { t } from '@/core/i18n'
import { type DealEventEntry, isProposal } from '@/domain/deals'
import { formatPolishNumber } from '@/domain/polishNumber'
import { isFuture } from '@/domain/timeLeft'
import { notifications } from '@/platform/notifications'

import { useDealReviews } from '../reviews/useDealReviews'
import { offerPresentationCalendarAfterAcceptance } from '../visit/offerCalendarEntry'
import { cancelPresentationTwoHourReminder, schedulePresentationTwoHourReminder } from '../visit/reminder'
import { type DealRoom, describeSender } from './dealRoom'

/** Notifications of an open deal chat, even while another page covers it. `isLoaded`: its messages have loaded. */
export function useDealNews(room: DealRoom, isLoaded: boolean) {
  useProposalNews(room)
  useReminder(room, isLoaded)
  useReviewNews(room)
}

/** Notifies of each proposal once per opening of the chat. Muted while the chat is on the screen. */
function useProposalNews(room: DealRoom) {
  const told = useRef(new Set<string>()).current
  const { bidEntries, appointmentEntries, isSoldToAnother } = room.negotiation
  useEffect(() => {
    if (isSoldToAnother) return
    for (const entry of [...bidEntries, ...appointmentEntries]) {
      // `isOld` proposals are guessed from ordinary texts, so they don't notify.
      if (told.has(entry.key) || entry.event.isOld) continue
      told.add(entry.key)
      tell(entry, room)
    }
  }, [bidEntries, appointmentEntries, isSoldToAnother, room, told])
}

function tell(entry: DealEventEntry, room: DealRoom) {
  const { dealId, offerId, viewerId, title } = room
  const { entity, action, amount, proposedDate } = entry.event
  if (action === 'ACCEPTED' && proposedDate && isFuture(proposedDate, Date.now())) {
    const visit = { dealId, offerId, proposedDateIso: proposedDate, fallbackTitle: title }
    void offerPresentationCalendarAfterAcceptance(visit).catch(ignore)
  }
  if (entry.senderId === viewerId || !isProposal(entry.event)) return
  const who = describeSender(entry, room)
  const isBid = entity === 'BID'
  post({
    ...dealLink(room),
    title: t(isBid ? 'dealroom.chat.eventProposedPrice' : 'dealroom.chat.eventProposedAppointment'),
    body: isBid
      ? t('dealroom.chat.eventProposedPriceBy', { who, amount: formatPolishNumber(amount) })
      : t('dealroom.chat.eventProposedAppointmentBy', { who }),
    subtitle: t('dealroom.chat.eventSubtitle', { id: dealId }),
    threadIdentifier: entry.senderId === null ? `brontavi-deal-${dealId}` : `brontavi-peer-${entry.senderId}`,
  })
}

/** Keeps the reminder in sync with the agreed date. */
function useReminder({ dealId, offerId, title, negotiation }: DealRoom, isLoaded: boolean) {
  const date = negotiation.acceptedAppointmentEntry?.event.proposedDate
  useEffect(() => {
    if (!isLoaded) return
    if (!date || !isFuture(date, Date.now())) void cancelPresentationTwoHourReminder(dealId)
    else void schedulePresentationTwoHourReminder({ dealId, offerId, presentationIso: date, listingTitle: title })
  }, [isLoaded, date, dealId, offerId, title])
}

/** Notifies the user if the other side has written a review and the user's own is missing. */
function useReviewNews(room: DealRoom) {
  const { hasOwnReview, partnerReview } = useDealReviews(room)
  const isWaiting = room.negotiation.isFinalized && partnerReview !== null && !hasOwnReview
  const { dealId, offerId } = room
  useEffect(() => {
    if (!isWaiting) return
    post({
      ...dealLink({ dealId, offerId }, { targetType: 'DEAL', notificationType: 'dealroom_review' }),
      title: t('dealroom.chat.review.ratingReceivedTitle'),
      body: t('dealroom.chat.review.ratingReceivedBody'),
    })
  }, [isWaiting, dealId, offerId])
}

/** Data of a notification that opens the deal when tapped. */
const dealLink = ({ dealId, offerId }: Pick<DealRoom, 'dealId' | 'offerId'>, more: Record<string, string> = {}) => ({
  data: {
    target: 'dealroom',
    dealId,
    deeplink: `brontavi://dealroom/${dealId}`,
    ...(offerId !== null && { offerId }),
    ...more,
  },
})

const post = (content: Parameters<typeof notifications.post>[0]) => void notifications.post(content).catch(ignore)

const ignore = () => {}
