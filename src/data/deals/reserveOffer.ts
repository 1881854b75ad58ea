import { type Result } from '@/core/api'
import { t } from '@/core/i18n'
import { currentSession, signedOut } from '@/core/query'
import { fetchOwnListingRecord, persistMobileOfferUpdate } from '@/data/listing'

type Reservation = { offerId: number; /** The buyer's deal. */ dealId: number }

/**
 * Takes the user's listing off the market for one buyer. Sends the whole record, because the service deletes missing
 * fields. `session`: the owner's, if the caller has awaited something before.
 */
export async function setOfferStatusPending(
  { offerId, dealId }: Reservation,
  session = currentSession(),
): Promise<Result> {
  if (!session) return signedOut
  const found = await fetchOwnListingRecord(offerId, session)
  if (!found.ok) {
    const isGone = found.kind === 'unknownPath'
    return isGone ? { ...found, kind: 'refused', text: t('dealroom.chat.alerts.missingId') } : found
  }
  const { userId, token } = session
  const payload = { ...found.value, id: offerId, userId, status: 'PENDING', dealId }
  return persistMobileOfferUpdate({ token, payload })
}
