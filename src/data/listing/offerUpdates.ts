import { API_URL } from '@/core/api'
import { showDialog } from '@/core/dialog'
import { asRecord, isRecord } from '@/core/read'
import { http, type HttpResponse, makeJsonResponse } from '@/platform/http'

import { type Offer, readId } from '@/domain/listing'

export type OfferUpdate = {
  /** Used when the payload has no `id`. */
  offerId?: unknown
  token: string
  /** The fields to change. A new status stands in `status` and in `newStatus`. */
  payload: Offer
}

/** Services take a change on different roads: only an unknown road leads on to the next. Throws without a connection. */
export async function persistMobileOfferUpdate({ offerId, token, payload }: OfferUpdate): Promise<HttpResponse> {
  const id = readId(payload.id ?? offerId)
  if (id === null) return makeJsonResponse(400, '', 'Bad offer id')

  const { id: _, ...changes } = payload
  const whole = { ...payload, id }
  const send = (method: string, path: string, body: Offer) =>
    http.fetch(`${API_URL}/api/mobile/v1/offers${path}`, {
      method,
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
      body: JSON.stringify(body),
    })
  const isUnknownRoad = ({ status }: HttpResponse) => status === 404 || status === 405

  const patched = await send('PATCH', `/${id}`, changes)
  if (!isUnknownRoad(patched)) return patched
  const replaced = await send('PUT', `/${id}`, whole)
  return isUnknownRoad(replaced) ? send('PUT', '', whole) : replaced
}

/** The body as JSON; a text that is none stands in `_raw`. Never fails. */
export async function readMobileOfferResponseBody(response: HttpResponse): Promise<unknown> {
  const text = await response.text().catch(() => '')
  if (text.trim() === '') return {}
  try {
    return JSON.parse(text)
  } catch {
    return { _raw: text }
  }
}

/** A service can refuse a change under a status that says all is well. */
export function isExplicitMobileOfferSaveFailure(body: unknown, isOk: boolean): boolean {
  const { success, ok } = asRecord(body)
  return !isOk || success === false || ok === false
}

/** The listing in an answer, however it is wrapped. */
export function extractMobileOfferJson(body: unknown): Offer | null {
  if (!isRecord(body)) return null
  const data = asRecord(body.data)
  const offer = [body.offer, data.offer].find(isRecord)
  return offer ?? [data, body].find(({ id }) => id !== undefined && id !== null) ?? null
}

/** Takes an own listing off the market in the first way that the service accepts. Throws without a connection. */
export async function archiveOwnOfferViaMobileAdmin(token: string, offerId: number): Promise<boolean> {
  const now = new Date().toISOString()
  const endings = [
    { status: 'ARCHIVED', archivedAt: now },
    { status: 'SOLD', soldAt: now },
    { status: 'CLOSED', closedAt: now },
  ]
  for (const ending of endings) {
    const payload = { id: offerId, newStatus: ending.status, ...ending }
    const response = await persistMobileOfferUpdate({ token, payload })
    const body = await readMobileOfferResponseBody(response)
    if (!isExplicitMobileOfferSaveFailure(body, response.ok)) return true
  }
  return false
}

/** After a sale in the deal room. Tells the owner when it doesn't work; never fails. */
export async function archiveOfferAfterSaleClosed(token: string, offerId: unknown): Promise<boolean> {
  const id = readId(offerId)
  if (id === null) return false
  const isArchived = await archiveOwnOfferViaMobileAdmin(token, id).catch(() => false)
  if (!isArchived) notifyOfferArchiveAfterSaleFailed()
  return isArchived
}

export function notifyOfferArchiveAfterSaleFailed() {
  void showDialog({
    title: 'Oferta nadal aktywna',
    text: 'Sprzedaż została zamknięta w Dealroomie, ale serwer nie wycofał oferty z listy Aktywnych. Przejdź do Profilu → Moje ogłoszenia, wybierz ogłoszenie → Zarządzaj → Wycofaj.',
  })
}
