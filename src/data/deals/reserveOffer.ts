import { type Result } from '@/core/api'
import { t } from '@/core/i18n'
import { currentSession, signedOut } from '@/core/query'
import { fetchOwnListingRecord, persistMobileOfferUpdate } from '@/data/listing'

/**
 * Takes an own listing off the market for one buyer. The service wants the whole listing back, with all that it holds:
 * what is missing would be lost. `session`: of the owner, where something had to be waited for.
 */
export async function setOfferStatusPending(offerId: number, session = currentSession()): Promise<Result> {
  if (!session) return signedOut
  const found = await fetchOwnListingRecord(offerId, session)
  if (!found.ok) {
    const isGone = found.kind === 'unknownPath'
    return isGone ? { ...found, kind: 'refused', text: t('dealroom.chat.alerts.missingId') } : found
  }
  const { userId, token } = session
  return persistMobileOfferUpdate({ token, payload: { ...found.value, id: offerId, userId, status: 'PENDING' } })
}
