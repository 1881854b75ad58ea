/*
 * Simulates tabs of one browser that compete for named locks. One set holds the running works of
 * all tabs, and each opened app gets lock functions that use it.
 */
import { type SimulationService } from '../lib/service'
import { makeTabs } from '../lib/tabs'
import { type App, load } from './app'

/** Tabs of one browser, with locks that they share. */
export function makeWizardTabs(service: SimulationService, count: number) {
  const works = new Set<{ tab: number; name: string }>()

  return makeTabs(service, count).map((device, tab) => {
    const hold = async <Result>(name: string, work: () => Promise<Result>) => {
      const held = { tab, name }
      works.add(held)
      return work().finally(() => works.delete(held))
    }
    const locks: App['tabs'] = {
      runShared: hold,
      // Gives null without calling `work` if any tab, even this one, already runs something under
      // that name, shared or not.
      runExclusive: async (name, work) => ([...works].some(other => other.name === name) ? null : hold(name, work)),
      warnBeforeUnload: () => () => {},
    }
    return {
      device,
      /** Runs a function after the service has handled `after` requests. */
      interrupt: (after: number, run: () => unknown) => {
        // With 1 it runs at the first answer. With 0 it never does, as the count is already -1 by
        // then.
        device.onAnswer = () => void ((after -= 1) === 0 && run())
      },
      open: async () => {
        // A reopened tab must not be blocked by locks from before.
        for (const work of [...works]) if (work.tab === tab) works.delete(work)
        const app = await device.open(load)
        Object.assign(app.tabs, locks)
        return app
      },
    }
  })
}

export type Tab = ReturnType<typeof makeWizardTabs>[number]
