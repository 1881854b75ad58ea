import { type Failure, request, type Result } from '@/core/api'
import { requestAsUser, type UserSession } from '@/core/query'
import { asRecord, readText } from '@/core/read'

import { type CoreMetrics, readCoreMetrics } from './coreMetrics'

const PATH = '/api/mobile/v1/admin/core'
/** Older servers use the later paths. */
const metricPaths = [`${PATH}/metrics`, `${PATH}/health`, '/api/admin/core/metrics', '/api/admin/core/health']

const headers = { Accept: 'application/json', 'Cache-Control': 'no-cache', Pragma: 'no-cache' }

export const isDenied = ({ status }: Failure) => status === 401 || status === 403

/** An overloaded server doesn't respond, and the administrator should see that soon. */
const LONGEST_WAIT_MS = 5000

/** Tries one path after the other until one responds. Stops at once if access is denied. */
export async function fetchCoreMetrics({ token }: UserSession, signal: AbortSignal): Promise<Result<CoreMetrics>> {
  let answer: Result<CoreMetrics> | undefined
  for (const path of metricPaths) {
    answer = await request(path, { token, signal, headers, timeoutMs: LONGEST_WAIT_MS, read: readCoreMetrics })
    if (answer.ok || isDenied(answer) || signal.aborted) break
  }
  return answer!
}

export type CoreAction = 'start' | 'stop'

export const startOrStopCore = (action: CoreAction) =>
  requestAsUser(`${PATH}/${action}`, { method: 'POST', headers, body: {} })

export const fetchCoreLog = ({ token }: UserSession, signal: AbortSignal) =>
  request(`${PATH}/logs?lines=100`, {
    token,
    signal,
    headers,
    read: answer => {
      const { logs, collectedAt } = asRecord(answer)
      return { text: readText(logs), collectedAt: Date.parse(readText(collectedAt)) || Date.now() }
    },
  })

export function metricsFailureText(failure: Failure): string {
  if (failure.status === 401) return 'Sesja wygasła — zaloguj się ponownie jako administrator.'
  if (failure.status === 403) return 'Brak uprawnień ADMIN do Brontavi™ CORE.'
  return 'Serwer CORE chwilowo niedostępny.'
}

export function controlFailureText(failure: Failure, action: CoreAction): string {
  if (failure.status === 401) return 'Sesja wygasła — zaloguj się ponownie jako administrator.'
  if (failure.text) return failure.text
  if (failure.status === 403) return 'Brak uprawnień lub sterowanie CORE wyłączone na serwerze.'
  return failure.status ? `Nie udało się wykonać akcji "${action}" na CORE.` : 'Brak połączenia z serwerem.'
}
