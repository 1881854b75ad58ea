/*
 * Tests the import from the event parser up to the store of the run, with scripted replies instead
 * of a network. Most of the work is in `importThree`, which runs a whole import and condenses the
 * requests and the final store state into one object to compare. The store and `fakeHttp` are
 * shared between imports, so a second import in the same test has to reset the recorded requests
 * first.
 */
import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { fakeHttp, type Reply } from '@/platform/http/fake'

import { makeEventReader } from './eventReader'
import { type FeedListing } from './feedRecords'
import { overallPercent, percentOf } from './importProgress'
import { importListings, useImportRun } from './importRun'

// `exportListings` waits 5 seconds between requests for the result; fake timers skip that.
jest.useFakeTimers()

test('emits each event once, however the stream is split into chunks', () => {
  const texts: unknown[] = []
  const reader = makeEventReader(({ text }) => texts.push(text))
  // The first cut falls between CR and LF, the second inside the JSON. The last piece has two
  // `data:` lines in one event, which count as two records, and an event with empty data, which
  // emits nothing.
  for (const piece of ['data: {"text":1}\r', '\n\r\ndata:{"te', 'xt":2}\ndata: {"text":3}\n\nevent: x\ndata:\n\n']) {
    reader.read(piece)
  }
  // Data that isn't JSON is dropped. Record 4 has no blank line after it, so it is held back until
  // `end`.
  reader.read('data: <html>\n\ndata: {"text":4}')
  expect(texts).toEqual([1, 2, 3])
  reader.end()
  expect(texts).toEqual([1, 2, 3, 4])
})

const listings = ['a', 'b', 'c'].map((portalUrl): FeedListing => ({
  portalUrl,
  keiId: portalUrl,
  address: portalUrl,
  price: '',
  area: '',
  facts: [],
  isImported: false,
  offerId: null,
}))
const settings: Parameters<typeof importListings>[1] = {
  propertyKind: 'apartment',
  transactionKind: 'sale',
  targetUserId: 3,
  agentCommissionPercent: 2,
  floorPlanOverrides: {},
}

const streamOf = (...events: object[]) => ({ pieces: events.map(event => `data: ${JSON.stringify(event)}\n\n`) })
const done = { type: 'item_done', index: 0, offerId: 7, portalUrl: 'a' }

/** Imports three listings. Returns the calls, the states of the listings and the summary. */
async function importThree(stream: Reply, ...latest: Reply[]) {
  // Replies after the stream are used up in order; once none is left, the service counts as
  // offline.
  fakeHttp.answer = ({ url }) => (url.endsWith('export-stream') ? stream : (latest.shift() ?? 'offline'))
  const importing = importListings(listings, settings)
  // Must come before the `await` below: a retry waits on a fake timer, and the import would never
  // settle.
  await jest.runAllTimersAsync()
  const isSettled = await importing
  const { items, summary, isRunning } = useImportRun.getState()
  return {
    calls: fakeHttp.requests.map(({ url }) => url.split('/').pop()),
    states: items.map(({ status }) => status).join(' '),
    reasons: items.map(({ reason }) => reason).filter(Boolean),
    summary,
    isRunning,
    isSettled,
  }
}

beforeEach(() => useAuthStore.setState({ token: 'token', user: normalizeUser({ id: 1, role: 'ADMIN' }) }))
afterEach(() => useAuthStore.setState({ token: null, user: null }))

test("doesn't request the result if the stream has already contained it", async () => {
  // Listing `b` is known from the result alone, `a` from its own event, and `c` from neither, so
  // `c` ends up skipped with a default reason.
  const result = { type: 'result', exported: [{ portalUrl: 'b', offerId: 8 }], skipped: [], message: 'Koniec.' }
  expect(await importThree({ ...streamOf(done, result), status: 502 })).toEqual({
    calls: ['export-stream'],
    states: 'done done skipped',
    reasons: ['Import zakończony bez tej pozycji'],
    summary: 'Koniec.',
    isRunning: false,
    isSettled: true,
  })
})

test('requests the result after a broken stream, with retries, and keeps the finished listings', async () => {
  // `a` has already been reported as done, so it stays done and its reason isn't shown.
  const skipped = [
    { portalUrl: 'a', reason: 'Duplikat', existingOfferId: 7 },
    { portalUrl: 'c', reason: 'Brak zdjęć', existingOfferId: 812 },
  ]
  const json = { exported: [{ portalUrl: 'b', offerId: 8 }], skipped }
  expect(await importThree(streamOf(done), 'offline', { json })).toMatchObject({
    calls: ['export-stream', 'export-latest', 'export-latest'],
    states: 'done done skipped',
    reasons: ['Brak zdjęć (oferta #812)'],
    summary: 'Import zakończony.',
  })
})

test('shows why an import failed, and allows the next one', async () => {
  // No event has arrived, so the result is requested just once, without retries.
  expect(await importThree('offline')).toMatchObject({
    calls: ['export-stream', 'export-latest'],
    summary: 'Brak połączenia z serwerem.',
    isRunning: false,
  })
  // Otherwise the calls of the first import would be counted again.
  fakeHttp.requests = []
  expect(await importThree(streamOf(done, { type: 'error', message: 'Przerwany.' }))).toMatchObject({
    calls: ['export-stream'],
    states: 'done pending pending',
    summary: 'Przerwany.',
    isRunning: false,
    isSettled: false,
  })
  // A refusal differs from being offline: it ends the import at once, with the service's own
  // message.
  const refused = { status: 400, json: { message: 'Nie ma użytkownika.' } }
  expect(await importThree('offline', refused)).toMatchObject({ summary: 'Nie ma użytkownika.', isRunning: false })
})

test('hides a running import after another user has signed in', async () => {
  let end = (_reply: Reply) => {}
  // Keeps the reply open, so that the user can change in the middle of the import.
  fakeHttp.answer = () => new Promise<Reply>(resolve => (end = resolve))
  const importing = importListings(listings, settings)
  // Before any event the first listing stands at 7 percent and the two others at 3, so 13 / 3
  // rounds to 4.
  expect(overallPercent(useImportRun.getState().items)).toBe(Math.round((7 + 3 + 3) / 3))
  useAuthStore.setState({ token: 'other', user: normalizeUser({ id: 2, role: 'ADMIN' }) })
  end(streamOf(done, { type: 'result' }))
  expect(await importing).toBe(false)
  expect(useImportRun.getState()).toMatchObject({ items: [], isShown: false })
})

test('percentOf includes the photos imported so far', () => {
  const photos = { number: 5, total: 10, isPlan: false }
  // `status`, `step` and `photos` are set here, because the store may have no items, and spreading
  // undefined adds nothing.
  const item = { ...useImportRun.getState().items[0]!, status: 'active', step: 3, photos } as const
  expect(percentOf(item)).toBe(77)
})
