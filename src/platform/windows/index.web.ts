import { makeOneWindow } from './oneWindow'
import { type Windows } from './types'

export type * from './types'

// Over an unsafe connection browsers don't tell windows of each other.
const works: Pick<Windows, 'runBeside' | 'runAlone'> = navigator.locks
  ? {
      runBeside: (name, work) => navigator.locks.request(name, { mode: 'shared' }, work),
      runAlone: (name, work) =>
        navigator.locks.request(name, { ifAvailable: true }, async lock => (lock ? work() : null)),
    }
  : makeOneWindow()

export const windows: Windows = {
  ...works,
  askBeforeLeaving: () => {
    const ask = (event: BeforeUnloadEvent) => event.preventDefault()
    window.addEventListener('beforeunload', ask)
    return () => window.removeEventListener('beforeunload', ask)
  },
}
