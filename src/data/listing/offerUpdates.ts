import { mayHaveSucceeded, request, type Result } from '@/core/api'
import { showDialog } from '@/core/dialog'
import { t } from '@/core/i18n'
import { readId } from '@/core/read'
import { type Offer } from '@/domain/listing'

import { extractMobileOfferJson } from './extractMobileOfferJson'
import { invalidateListing } from './invalidateListing'

type OfferUpdate = {
  /** Used when the payload has no `id`. */
  offerId?: unknown
  token: string
  /** The fields to change. A new status stands in `status` and in `newStatus`. */
  payload: Offer
}

const PATH = '/api/mobile/v1/offers'

/**
 * The one way to change a listing: every screen that shows it hears of it. Services take a change on different roads.
 * Gives the saved listing, or null when the answer doesn't bring it.
 */
export async function persistMobileOfferUpdate(update: OfferUpdate): Promise<Result<Offer | null>> {
  const { offerId, token, payload } = update
  const id = readId(payload.id ?? offerId)
  if (id === null) return { ok: false, kind: 'refused', status: 400 }

  const { id: _, ...changes } = payload
  const whole = { ...payload, id }
  const answer = await request(
    [
      { method: 'PATCH', path: `${PATH}/${id}`, body: changes },
      { method: 'PUT', path: `${PATH}/${id}`, body: whole },
      { method: 'PUT', path: PATH, body: whole },
    ],
    { token },
  )
  if (!answer.ok) {
    // It may have been changed all the same.
    if (mayHaveSucceeded(answer)) invalidateListing(id)
    return answer
  }
  const saved = extractMobileOfferJson(answer.value)
  invalidateListing(id, saved)
  return { ok: true, value: saved }
}

/** Takes an own listing off the market in the first way that the service accepts. */
export async function archiveOwnOfferViaMobileAdmin(token: string, offerId: number): Promise<boolean> {
  const now = new Date().toISOString()
  const endings = [
    { status: 'ARCHIVED', archivedAt: now },
    { status: 'SOLD', soldAt: now },
    { status: 'CLOSED', closedAt: now },
  ]
  for (const ending of endings) {
    const payload = { id: offerId, newStatus: ending.status, ...ending }
    const answer = await persistMobileOfferUpdate({ token, payload })
    if (answer.ok) return true
    // Where nobody has refused it, it may have ended all the same: another ending would be written over that.
    if (answer.kind !== 'refused') return false
  }
  return false
}

/** After a sale in the deal room. Tells the owner when it doesn't work. */
export async function archiveOfferAfterSaleClosed(token: string, offerId: unknown): Promise<boolean> {
  const id = readId(offerId)
  if (id === null) return false
  const isArchived = await archiveOwnOfferViaMobileAdmin(token, id)
  if (!isArchived) notifyOfferArchiveAfterSaleFailed()
  return isArchived
}

export function notifyOfferArchiveAfterSaleFailed() {
  void showDialog({ title: t('offer.archiveFailed.title'), text: t('offer.archiveFailed.text') })
}
