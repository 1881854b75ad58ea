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
 * The only way to change a listing, because it updates all screens. Services support different endpoints. Returns the
 * saved listing, or null if the response doesn't contain it.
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
    // The change may have been saved despite the error.
    if (mayHaveSucceeded(answer)) invalidateListing(id)
    return answer
  }
  const saved = extractMobileOfferJson(answer.value)
  invalidateListing(id, saved)
  return { ok: true, value: saved }
}

/** Closes the user's listing with the first status that the service accepts. */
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
    // Without a clear refusal the listing may be closed already: another status would overwrite that.
    if (answer.kind !== 'refused') return false
  }
  return false
}

/** Closes the listing after a sale in the deal room, and shows a dialog if that fails. */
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
