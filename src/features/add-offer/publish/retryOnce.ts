import { mayHaveSucceeded, type Result } from '@/core/api'
import { wait } from '@/core/wait'
import { appState } from '@/platform/appState'

const BREATH_MS = 1000

/**
 * Retries an idempotent call that got no response, because phones abort requests while the app is in the background.
 */
export async function retryOnce<Value>(send: () => Promise<Result<Value>>): Promise<Result<Value>> {
  const answer = await send()
  if (answer.ok || !mayHaveSucceeded(answer)) return answer
  await wait(BREATH_MS)
  await untilLookedAt()
  return send()
}

const untilLookedAt = () =>
  new Promise<void>(resolve => {
    if (appState.current() === 'active') return resolve()
    const stop = appState.onChange(status => {
      if (status !== 'active') return
      stop()
      resolve()
    })
  })
