import { callService, type JsonAnswer, readJson } from '@/core/api'
import { parseMaybeJson } from '@/core/values'
import { firstFilled, firstPresent, isRecord, type JsonRecord } from '@/core/read'
import { http } from '@/platform/http'
import { storage } from '@/platform/storage'
import { settings } from '@/settings'

import { readNumberOrZero } from '@/domain/numberReaders'
import { DEFAULT_EUR_PLN_RATE } from '@/domain/money/currency'
import { getFxSessionKey, isoDay } from './rateDay'

/** `rate` is in PLN for 1 EUR, `sessionKey` the rate day on which it was fetched. */
export type EurPlnRate = { rate: number; date: string; source: string; sessionKey: string }

type FoundRate = Omit<EurPlnRate, 'sessionKey'>

const CACHE_KEY = '@brontavi_fx_eur_pln_v1'
const SERVICE_PATHS = ['/api/fx/eur-pln', '/api/mobile/v1/fx/eur-pln']
const CENTRAL_BANK_PATH = '/api/exchangerates/rates/a/eur/?format=json'

let fetchUnderWay: Promise<EurPlnRate> | null = null

/** Never fails: without any source the default rate stands in. Callers that overlap share one fetch. */
export async function getEurPlnRate({ force = false } = {}): Promise<EurPlnRate> {
  const cached = force ? null : await readCache()
  if (cached) return { ...cached, source: cached.source || 'cache' }
  fetchUnderWay ??= fetchRate().finally(() => {
    fetchUnderWay = null
  })
  return fetchUnderWay
}

async function fetchRate(): Promise<EurPlnRate> {
  const sessionKey = getFxSessionKey()
  const found = (await askService()) ?? (await askCentralBank())
  if (!found) return (await readCache()) ?? { ...rateFrom(DEFAULT_EUR_PLN_RATE, null, 'fallback'), sessionKey }
  const rate = { ...found, sessionKey }
  await storage.set(CACHE_KEY, JSON.stringify({ ...rate, fetchedAt: Date.now() }))
  return rate
}

async function askService(): Promise<FoundRate | null> {
  for (const path of SERVICE_PATHS) {
    const answer = await readAnswer(callService(path, { headers: { 'Cache-Control': 'no-cache' } }))
    const rate = readNumberOrZero(firstPresent(answer.rate, answer.eurPln, answer.EUR_PLN))
    if (rate > 0) return rateFrom(rate, firstFilled(answer.date, answer.rateDate), answer.source)
  }
  return null
}

async function askCentralBank(): Promise<FoundRate | null> {
  // No header of our own: browsers would have to ask the bank for leave first.
  const request = http.fetch(settings.centralBankUrl + CENTRAL_BANK_PATH)
  const { rates } = await readAnswer(request.then(async response => ({ response, data: await readJson(response) })))
  const newest: unknown = Array.isArray(rates) ? rates[0] : null
  if (!isRecord(newest)) return null
  const rate = readNumberOrZero(newest.mid)
  return rate > 0 ? rateFrom(rate, newest.effectiveDate, 'NBP') : null
}

const rateFrom = (rate: number, date: unknown, source: unknown): FoundRate => ({
  rate,
  date: date ? String(date) : isoDay(Date.now()),
  source: source ? String(source) : 'NBP',
})

/** An empty record when nobody answered or the answer is of no use. */
const readAnswer = (call: Promise<JsonAnswer>): Promise<JsonRecord> =>
  call.then(
    ({ response, data }) => (response.ok && isRecord(data) ? data : {}),
    () => ({}),
  )

async function readCache(): Promise<EurPlnRate | null> {
  const cached = parseMaybeJson(await storage.get(CACHE_KEY))
  const rate = readNumberOrZero(cached.rate)
  const sessionKey = String(cached.sessionKey ?? '')
  if (rate <= 0 || sessionKey !== getFxSessionKey()) return null
  return { rate, date: String(cached.date ?? ''), source: String(cached.source ?? ''), sessionKey }
}
