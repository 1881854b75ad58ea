import { fakeAppState } from '@/platform/appState/fake'
import { fakeHttp, type Reply } from '@/platform/http/fake'
import { fakeStorage } from '@/platform/storage/fake'

import { useDisplayCurrencyStore } from './displayCurrencyStore'
import { getEurPlnRate } from './eurPlnRate'
import { bootstrapFxRateRefresh, useFxRateStore } from './fxRateStore'
import { getFxSessionKey } from './rateDay'

const CACHE_KEY = '@brontavi_fx_eur_pln_v1'

const answerWith = (replies: Record<string, Reply>) => {
  fakeHttp.answer = ({ url }) => Object.entries(replies).find(([path]) => url.includes(path))?.[1] ?? 'offline'
}
const askedPaths = () => fakeHttp.requests.map(({ url }) => new URL(url).pathname)

beforeEach(() => jest.useFakeTimers({ now: Date.parse('2025-03-11T12:00:00Z') }))
afterEach(() => jest.useRealTimers())

test.each([
  ['in winter, before 8:00', '2025-03-11T06:59:50Z', '2025-03-10'],
  ['in winter, at 8:00', '2025-03-11T07:00:00Z', '2025-03-11'],
  ['in summer, at 8:00', '2025-07-01T06:00:00Z', '2025-07-01'],
  ['after midnight at New Year', '2025-12-31T23:30:00Z', '2025-12-31'],
])('a rate day begins at 8:00 in Warsaw: %s (%s) belongs to %s', (_, iso, day) => {
  expect(getFxSessionKey(Date.parse(iso))).toBe(day)
})

test('takes the rate from the first endpoint with a valid one, and caches it for the rate day', async () => {
  answerWith({
    '/api/fx/eur-pln': { json: { rate: '4,31', date: '2025-03-11' } },
    '/api/mobile/v1/fx/eur-pln': { json: { eurPln: '4.31' } },
  })
  const [rate, shared] = await Promise.all([getEurPlnRate(), getEurPlnRate()])
  expect(rate).toEqual({ rate: 4.31, date: '2025-03-11', source: 'NBP', sessionKey: '2025-03-11' })
  expect(shared).toBe(rate)
  expect(askedPaths()).toEqual(['/api/fx/eur-pln', '/api/mobile/v1/fx/eur-pln'])

  expect(await getEurPlnRate()).toEqual(rate)
  expect(fakeHttp.requests).toHaveLength(2)
  jest.setSystemTime(Date.parse('2025-03-12T07:00:00Z'))
  await getEurPlnRate()
  expect(fakeHttp.requests).toHaveLength(4)
})

test('falls back to the central bank, then to the default rate', async () => {
  answerWith({
    '/api/fx/eur-pln': { status: 500, json: { rate: 9 } },
    '/api/exchangerates': { json: { rates: [{ mid: 4.2811, effectiveDate: '2025-03-10' }] } },
  })
  expect(await getEurPlnRate()).toMatchObject({ rate: 4.2811, date: '2025-03-10', source: 'NBP' })

  answerWith({})
  fakeStorage.values[CACHE_KEY] = JSON.stringify({ rate: 4.2, sessionKey: '2025-03-10' })
  expect(await getEurPlnRate()).toEqual({
    rate: 4.32,
    date: '2025-03-11',
    source: 'fallback',
    sessionKey: '2025-03-11',
  })
})

test('refreshes the rate every day, and retries a failed refresh', async () => {
  answerWith({ '/api/fx/eur-pln': { json: { rate: 4.4, date: '2025-03-11' } } })
  bootstrapFxRateRefresh()
  await jest.advanceTimersByTimeAsync(18 * 3_600_000)
  expect(useFxRateStore.getState()).toMatchObject({ rate: 4.4, rateDate: '2025-03-11' })
  expect(fakeHttp.requests).toHaveLength(1)

  answerWith({})
  await jest.advanceTimersByTimeAsync(3_600_000 + 60_000)
  expect(fakeHttp.requests.length).toBeGreaterThan(1)
  expect(useFxRateStore.getState().rate).toBe(4.4)

  answerWith({ '/api/fx/eur-pln': { json: { rate: 4.5 } } })
  await jest.advanceTimersByTimeAsync(60_000)
  expect(useFxRateStore.getState().rate).toBe(4.5)

  jest.setSystemTime(Date.parse('2025-03-13T12:00:00Z'))
  answerWith({ '/api/fx/eur-pln': { json: { rate: 4.6 } } })
  fakeAppState.change('active')
  await jest.advanceTimersByTimeAsync(0)
  expect(useFxRateStore.getState().rate).toBe(4.6)
})

test('restores the chosen display currency, and ignores an unknown stored value', async () => {
  const { hydrate, setPreference } = useDisplayCurrencyStore.getState()
  setPreference('EUR')
  expect(fakeStorage.values['@brontavi_display_currency_v1']).toBe('EUR')
  fakeStorage.values['@brontavi_display_currency_v1'] = 'pln'
  await hydrate()
  expect(useDisplayCurrencyStore.getState()).toMatchObject({ preference: 'EUR', hydrated: true })
  fakeStorage.values['@brontavi_display_currency_v1'] = 'LISTING'
  await hydrate()
  expect(useDisplayCurrencyStore.getState().preference).toBe('LISTING')

  const reading = hydrate()
  setPreference('PLN')
  await reading
  expect(useDisplayCurrencyStore.getState().preference).toBe('PLN')
})
