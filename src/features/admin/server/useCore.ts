import { useState } from 'react'

import { type Failure, type Result } from '@/core/api'
import { type IsCurrent, useLastDefined, useTask } from '@/core/hooks'
import { userQueryCache, type UserSession, useUserQuery } from '@/core/query'
import { wait } from '@/core/wait'
import { haptic } from '@/platform/haptics'
import { showDialog, withHaptic } from '@/ui'

import { confirmChange } from '../shared/confirmChange'
import {
  controlFailureText,
  type CoreAction,
  fetchCoreLog,
  fetchCoreMetrics,
  isDenied,
  metricsFailureText,
  startOrStopCore,
} from './coreApi'
import { type CoreMetrics } from './coreMetrics'

export type CoreLight = 'offline' | 'loading' | 'online'
type Sample = { askedAt: number; metrics: CoreMetrics }

const METRICS_KEY = 'core-metrics'
const KEPT_SAMPLES = 36
const READS_AFTER_START = 40
const WAIT_FOR_START_MS = 1200

/** Fetches a sample and adds it to the latest ones. */
async function loadSamples(session: UserSession, signal: AbortSignal): Promise<Result<readonly Sample[]>> {
  const askedAt = Date.now()
  const answer = await fetchCoreMetrics(session, signal)
  if (!answer.ok) return answer
  const earlier = userQueryCache<readonly Sample[]>(METRICS_KEY).get() ?? []
  return { ok: true, value: [...earlier, { askedAt, metrics: answer.value }].slice(-KEPT_SAMPLES) }
}

/** A dialog, because the metrics below may still arrive. */
const showRefusal = (failure: Failure, action: CoreAction) =>
  void showDialog({ title: 'Błąd', text: controlFailureText(failure, action) })

/** Watches the server while the command centre is open, and switches its CORE service. */
export function useCore() {
  // Ignores samples from before the centre was opened or CORE was switched off: they don't show its present state.
  const [since, setSince] = useState(Date.now)
  const [isStopped, setIsStopped] = useState(false)
  const [action, setAction] = useState<CoreAction | null>(null)
  const [missedAt, setMissedAt] = useState(0)
  const metrics = useUserQuery({ key: [METRICS_KEY], load: loadSamples, refetchInterval: 3000 })
  const log = useUserQuery({ key: ['core-log'], load: fetchCoreLog, refetchInterval: 2500 })

  const samples = (metrics.data ?? []).filter(({ askedAt }) => askedAt >= since).map(sample => sample.metrics)
  const isDown = metrics.errorUpdatedAt >= since && metrics.errorUpdatedAt > metrics.dataUpdatedAt
  const lastError = useLastDefined(metrics.error)

  async function comesOnline(isCurrent: IsCurrent) {
    for (let read = 0; read < READS_AFTER_START && isCurrent(); read++) {
      const { error } = await metrics.refetch({ cancelRefetch: false })
      if (!error) return true
      void log.refetch()
      await wait(WAIT_FOR_START_MS)
    }
    return false
  }

  async function start(isCurrent: IsCurrent) {
    haptic('medium')
    setAction('start')
    const answer = await startOrStopCore('start')
    // After a server error, CORE may still be starting.
    if (!answer.ok && (answer.status === 0 || isDenied(answer))) showRefusal(answer, 'start')
    else {
      if (!(await comesOnline(isCurrent))) setMissedAt(Date.now())
      setIsStopped(false)
    }
    setAction(null)
  }

  async function stop() {
    const text = 'Wyłącza metryki i panel CORE. PM2 zostaje na serwerze — włączenie z aplikacji będzie możliwe.'
    if (!(await confirmChange('Wyłączyć CORE (OFFLINE)?', text, 'Wyłącz'))) return
    setAction('stop')
    const stopped = await startOrStopCore('stop')
    if (stopped.ok) {
      setSince(Date.now())
      setIsStopped(true)
    } else showRefusal(stopped, 'stop')
    setAction(null)
  }

  const { run } = useTask((isCurrent, wanted: CoreAction) => (wanted === 'start' ? start(isCurrent) : stop()))

  const isOnline = samples.length > 0 && !isDown
  const isOff = isStopped && samples.length === 0
  const light: CoreLight = action ? 'loading' : isOnline ? 'online' : isDown || isOff ? 'offline' : 'loading'
  const failure =
    missedAt > metrics.dataUpdatedAt
      ? 'CORE nie wrócił online — sprawdź logi PM2 poniżej.'
      : isDown && !isOff && lastError
        ? metricsFailureText(lastError)
        : null
  return {
    light,
    /** Oldest first; empty unless CORE is online. */
    samples: light === 'online' ? samples : [],
    measuredAt: metrics.dataUpdatedAt,
    failure: light === 'offline' ? failure : null,
    log: log.data,
    isBusy: action !== null,
    start: () => run('start'),
    stop: () => run('stop'),
    refresh: withHaptic('selection', () => void metrics.refetch()),
  }
}
