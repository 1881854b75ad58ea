import { request } from '@/core/api'
import { asRecord, firstFilled, firstPresent } from '@/core/read'
import { parseMaybeJson } from '@/core/values'
import { storage } from '@/platform/storage'
import { settings } from '@/settings'

import { DEFAULT_EUR_PLN_RATE } from '@/domain/money/currency'
import { readNumberOrZero } from '@/domain/numberReaders'
import { getFxSessionKey, isoDay } from './rateDay'

/** `rate` is in PLN for 1 EUR, `sessionKey` the rate day on which it was fetched. */
export type EurPlnRate = { rate: number; date: string; source: string; sessionKey: string }

type FoundRate = Omit<EurPlnRate, 'sessionKey'>

const CACHE_KEY = '@brontavi_fx_eur_pln_v1'

const SERVICE_ADDRESSES = [{ path: '/api/fx/eur-pln' }, { path: '/api/mobile/v1/fx/eur-pln' }]
const CENTRAL_BANK_PATH = '/api/exchangerates/rates/a/eur/?format=json'

let fetchUnderWay: Promise<EurPlnRate> | null = null

/** Never throws: falls back to the default rate. Concurrent callers share one request. */
export async function getEurPlnRate(): Promise<EurPlnRate> {
  const cached = await readCache()
  if (cached) return { ...cached, source: cached.source || 'cache' }
  fetchUnderWay ??= fetchRate().finally(() => {
    fetchUnderWay = null
  })
  return fetchUnderWay
}

async function fetchRate(): Promise<EurPlnRate> {
  const sessionKey = getFxSessionKey()
  const found = await findRate()
  if (!found) return { ...rateFrom(DEFAULT_EUR_PLN_RATE, null, 'fallback'), sessionKey }
  const rate = { ...found, sessionKey }
  await storage.set(CACHE_KEY, JSON.stringify({ ...rate, fetchedAt: Date.now() }))
  return rate
}

async function findRate(): Promise<FoundRate | null> {
  const headers = { 'Cache-Control': 'no-cache' }
  const ours = await request(SERVICE_ADDRESSES, { triesAllEndpoints: true, headers, read: readServiceRate })
  if (ours.ok) return ours.value
  // Without custom headers, which would need a CORS preflight.
  const banks = await request(CENTRAL_BANK_PATH, { origin: settings.centralBankUrl, read: readCentralBankRate })
  return banks.ok ? banks.value : null
}

function readServiceRate(answer: unknown): FoundRate | null {
  const { rate, eurPln, EUR_PLN, date, rateDate, source } = asRecord(answer)
  const found = readNumberOrZero(firstPresent(rate, eurPln, EUR_PLN))
  return found > 0 ? rateFrom(found, firstFilled(date, rateDate), source) : null
}

function readCentralBankRate(answer: unknown): FoundRate | null {
  const { rates } = asRecord(answer)
  const { mid, effectiveDate } = asRecord(Array.isArray(rates) ? rates[0] : null)
  const found = readNumberOrZero(mid)
  return found > 0 ? rateFrom(found, effectiveDate, 'NBP') : null
}

const rateFrom = (rate: number, date: unknown, source: unknown): FoundRate => ({
  rate,
  date: date ? String(date) : isoDay(Date.now()),
  source: source ? String(source) : 'NBP',
})

async function readCache(): Promise<EurPlnRate | null> {
  const cached = parseMaybeJson(await storage.get(CACHE_KEY))
  const rate = readNumberOrZero(cached.rate)
  const sessionKey = String(cached.sessionKey ?? '')
  if (rate <= 0 || sessionKey !== getFxSessionKey()) return null
  return { rate, date: String(cached.date ?? ''), source: String(cached.source ?? ''), sessionKey }
}
