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

/** What a deal chat tells while it is open, also from under another page. `isLoaded`: its messages were read. */
export function useDealNews(room: DealRoom, isLoaded: boolean) {
  useProposalNews(room)
  useReminder(room, isLoaded)
  useReviewNews(room)
}

/** Every step is told once for each opening of the chat. The chat that the user looks at keeps silent. */
function useProposalNews(room: DealRoom) {
  const told = useRef(new Set<string>()).current
  const { bidEntries, appointmentEntries, isSoldToAnother } = room.negotiation
  useEffect(() => {
    if (isSoldToAnother) return
    for (const entry of [...bidEntries, ...appointmentEntries]) {
      // A sentence that only sounds like a proposal is no news.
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

/** Keeps the reminder in step with the date that is agreed on. */
function useReminder({ dealId, offerId, title, negotiation }: DealRoom, isLoaded: boolean) {
  const date = negotiation.acceptedAppointmentEntry?.event.proposedDate
  useEffect(() => {
    if (!isLoaded) return
    if (!date || !isFuture(date, Date.now())) void cancelPresentationTwoHourReminder(dealId)
    else void schedulePresentationTwoHourReminder({ dealId, offerId, presentationIso: date, listingTitle: title })
  }, [isLoaded, date, dealId, offerId, title])
}

/** The other side has given a review, and waits for the user's. */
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

/** A press leads back to the deal. */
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
