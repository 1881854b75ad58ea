/*
 * Checks how responses of the verification service become results, and how failures become texts
 * for the user. Each test sets the reply of the fake HTTP layer first, then calls the real
 * functions, so paths, headers and bodies are checked too.
 */
import { API_URL } from '@/core/api'
import { fakeHttp, type Reply } from '@/platform/http/fake'

import {
  approveLegalVerification,
  fetchAdminLegalVerificationQueue,
  fetchOwnerLegalVerification,
  legalVerificationFailureText,
  submitOwnerLegalVerification,
} from '.'

const answer = (reply: Reply) => {
  fakeHttp.answer = () => reply
}

test('a 404, an empty response and a queue without a list mean that there are no requests', async () => {
  const noRequest = { ok: true, value: { offerId: 7, status: 'NONE' } }
  answer({ status: 404 })
  expect(await fetchOwnerLegalVerification(7, 'key')).toMatchObject(noRequest)
  answer({ status: 204 })
  // The keys must stay in the order in which they are sent, because the body is compared as JSON
  // text.
  const details = { landRegistryNumber: 'WA4N/00012345/6', apartmentNumber: '3', ownerNote: null }
  expect(await submitOwnerLegalVerification(7, details, 'key')).toMatchObject(noRequest)
  // The request at index 0 was the status query above.
  expect(fakeHttp.requests[1]).toMatchObject({
    method: 'POST',
    url: `${API_URL}/api/mobile/v1/offers/7/legal-verification/submit`,
    headers: { Authorization: 'Bearer key' },
    body: JSON.stringify(details),
  })
  // An undefined status selects the default "PENDING", as the address shows.
  answer({ json: { items: {} } })
  expect(await fetchAdminLegalVerificationQueue(undefined, 'key')).toEqual({ ok: true, value: [] })
  expect(fakeHttp.requests[2]?.url).toMatch(/\?status=PENDING$/)
})

// The service's own words come first, with `message` before `error`, and are trimmed. Without them
// the status decides: 502 gets the text for server errors, and 409, which has no text of its own,
// shows its number.
test.each<[Reply, string]>([
  [{ status: 422, json: { error: 'INVALID', message: ' Zły numer ' } }, 'Zły numer'],
  [{ status: 401 }, 'Sesja wygasła lub brak autoryzacji. Wyloguj się i zaloguj ponownie.'],
  [{ status: 502, text: '<html>' }, 'Błąd serwera. Spróbuj ponownie za chwilę.'],
  [{ status: 409, json: {} }, 'Żądanie nie powiodło się (HTTP 409).'],
  ['offline', 'Brak połączenia z serwerem'],
])('the error text for the response %j is "%s"', async (reply, text) => {
  answer(reply)
  const result = await approveLegalVerification(7, undefined, 'key')
  // A successful result would give false here, which equals none of the texts.
  expect(!result.ok && legalVerificationFailureText(result)).toBe(text)
})
