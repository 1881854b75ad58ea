import { useAuthStore } from '@/core/session'
import { requestMobileDealDeletion } from '@/data/deals'
import { fakeHttp, type Reply } from '@/platform/http/fake'

import { humanizeDealDeleteFailure } from './deleteFailure'

const long = 'x'.repeat(300)

test.each<[string, Reply, string | RegExp]>([
  ['a JSON message', { status: 403, json: { error: null, message: 'Nie wolno.' } }, 'Nie wolno.'],
  ['a long JSON message', { status: 400, json: { message: long } }, `${long.slice(0, 217)}…`],
  ['a JSON message with markup', { status: 403, json: { error: '<b>Nie</b>' } }, /^Nie masz uprawnień/],
  ['a plain text', { status: 500, text: 'Baza nie działa' }, 'Baza nie działa'],
  ['a long plain text', { status: 500, text: long + long }, /^Chwilowy błąd/],
  ['an empty 404', { status: 404, text: '' }, /404 bez treści/],
  ['an HTML page', { status: 404, text: '<!DOCTYPE html><html></html>' }, /stronę HTML/],
  ['a 404 without a message', { status: 404, json: {} }, /^Nie znaleziono zasobu/],
  ['an empty 418', { status: 418, text: '' }, 'Nie udało się usunąć (kod 418).'],
])('explains why a deletion failed if the response is %s', async (_, reply, expected) => {
  useAuthStore.setState({ user: { id: 4 } as never, token: 'abc' })
  fakeHttp.answer = () => reply
  const refusal = await requestMobileDealDeletion(7)
  const text = refusal.ok ? '' : humanizeDealDeleteFailure(refusal)
  if (typeof expected === 'string') expect(text).toBe(expected)
  else expect(text).toMatch(expected)
})
