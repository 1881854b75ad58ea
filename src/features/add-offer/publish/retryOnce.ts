import { mayHaveSucceeded, type Result } from '@/core/api'
import { wait } from '@/core/wait'
import { appState } from '@/platform/appState'

const BREATH_MS = 1000

/**
 * Once more where no answer came, for a call that the service does only once: phones break off what is under way while the
 * user looks at another app.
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
