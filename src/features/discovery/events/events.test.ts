import { fakeHttp, type Reply } from '@/platform/http/fake'
import { fakeStorage } from '@/platform/storage/fake'

import { buildDiscoveryEventPayload, validateDiscoveryEventPayload } from './discoveryEvent'
import { flushDiscoveryEventQueue, sendDiscoveryEvent } from './sendDiscoveryEvent'

const event = {
  eventType: 'DISCOVERY_OPEN',
  offerId: 12,
  photoIndex: 2,
  score: 87,
  reasonCode: null,
  source: 'mobile_discovery',
  platform: 'android',
  at: '2026-03-10T11:59:00.000Z',
}

test.each([
  [
    'numbers as text, fractions and other letter cases',
    { eventType: ' discovery_open ', offerId: '12', photoIndex: 1.5, platform: 'Android' },
    {},
  ],
  ['numbers out of range', { score: 104.6, photoIndex: -1 }, { score: 100, photoIndex: 0 }],
  ['a time in another time zone', { at: '2026-03-10T12:59:00+01:00' }, {}],
  ["an unknown reason code that its type doesn't need", { reasonCode: 'UGLY' }, {}],
  ['a reason code in lower case', { reasonCode: ' quality_low ' }, { reasonCode: 'QUALITY_LOW' }],
])('accepts and normalizes an event with %s', (_, given, changed) => {
  expect(validateDiscoveryEventPayload({ ...event, ...given })).toEqual({ ...event, ...changed })
})

test.each([
  { eventType: 'DISCOVERY_WINK' },
  { offerId: 'Oferta-Warszawa-0.5' },
  { offerId: 0.4 },
  { platform: 'desktop' },
  { at: 'yesterday' },
  { eventType: 'DISCOVERY_DISLIKE_REASON', reasonCode: 'UGLY' },
])('returns null for an event with %o', given => {
  expect(validateDiscoveryEventPayload({ ...event, ...given })).toBeNull()
})

const stored = () => JSON.parse(fakeStorage.values.discovery_event_queue_v1 ?? '[]') as { offerId: number }[]
const like = (id: number) => sendDiscoveryEvent('DISCOVERY_LIKE', { id: String(id) }, { photoIndex: 0 })

test('keeps events that are queued while the queue is being sent', async () => {
  await Promise.all([like(1), like(2)])
  let answer = (_: Reply) => {}
  fakeHttp.answer = () => new Promise(resolve => (answer = resolve))
  const flush = flushDiscoveryEventQueue()
  await new Promise(setImmediate)
  fakeHttp.answer = () => ({ status: 500 })
  await like(3)
  answer({ status: 201, text: 'not JSON' })
  await flush
  expect(stored().map(({ offerId }) => offerId)).toEqual([2, 3])
})

test('limits the queue to the newest events, and leaves an unreadable one unchanged', async () => {
  const queue = Array.from({ length: 120 }, (_, index) =>
    buildDiscoveryEventPayload({ ...event, offerId: index + 1 } as never),
  )
  fakeStorage.values.discovery_event_queue_v1 = JSON.stringify(queue)
  await like(500)
  expect([stored().length, stored()[0]!.offerId, stored().at(-1)!.offerId]).toEqual([120, 2, 500])

  fakeStorage.values.discovery_event_queue_v1 = '{broken'
  await like(501)
  await flushDiscoveryEventQueue()
  expect(fakeStorage.values.discovery_event_queue_v1).toBe('{broken')
})
