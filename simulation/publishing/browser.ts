import { type SimulationService } from '../lib/service'
import { makeWindows } from '../lib/windows'
import { type App, load } from './app'

/** Tabs of one browser, with locks that they share. */
export function makeWizardWindows(service: SimulationService, count: number) {
  const works = new Set<{ window: number; name: string }>()

  return makeWindows(service, count).map((device, window) => {
    const hold = async <Result>(name: string, work: () => Promise<Result>) => {
      const held = { window, name }
      works.add(held)
      return work().finally(() => works.delete(held))
    }
    const locks: App['windows'] = {
      runShared: hold,
      runExclusive: async (name, work) => ([...works].some(other => other.name === name) ? null : hold(name, work)),
      warnBeforeUnload: () => () => {},
    }
    return {
      device,
      /** Runs a function after the service has handled `after` requests. */
      interrupt: (after: number, run: () => unknown) => {
        device.onAnswer = () => void ((after -= 1) === 0 && run())
      },
      open: async () => {
        for (const work of [...works]) if (work.window === window) works.delete(work)
        const app = await device.open(load)
        Object.assign(app.windows, locks)
        return app
      },
    }
  })
}

export type Window = ReturnType<typeof makeWizardWindows>[number]
