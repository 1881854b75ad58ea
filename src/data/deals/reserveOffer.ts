import { type Result } from '@/core/api'
import { t } from '@/core/i18n'
import { currentSession, requestAsUser } from '@/core/query'
import { asRecord, isRecord, readId } from '@/core/read'
import { persistMobileOfferUpdate } from '@/data/listing'

/**
 * Takes an own listing off the market for one buyer. The service wants the whole listing back, with all that it holds:
 * what is missing would be lost.
 */
export async function setOfferStatusPending(offerId: number): Promise<Result> {
  const session = currentSession()
  const found = await requestAsUser(`/api/mobile/v1/offers?includeAll=true&userId=${session?.userId}`, {
    read: answer => asRecord(answer).offers,
  })
  if (!found.ok) return found
  const listings = Array.isArray(found.value) ? found.value.filter(isRecord) : []
  const listing = listings.find(({ id }) => readId(id) === offerId)
  if (!listing) return { ok: false, kind: 'refused', status: 404, text: t('dealroom.chat.alerts.missingId') }
  const { userId, token } = session!
  return persistMobileOfferUpdate({ token, payload: { ...listing, id: offerId, userId, status: 'PENDING' } })
}
