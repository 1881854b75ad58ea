import { type Device, makeDevice } from '../lib/device'
import { type WalkService } from '../lib/service'
import { type App, load } from './app'

/** Windows of one browser: they share what is stored there, and know of each other's works. */
export function makeWindows(service: WalkService, count: number) {
  const plain: Device['kept']['plain'] = {}
  const works = new Set<{ window: number; name: string }>()

  return Array.from({ length: count }, (_, window) => {
    /** What happens once the service has answered so many calls. */
    let interruption: { after: number; run: () => unknown } | undefined
    const answer: WalkService['answer'] = async request => {
      const reply = await service.answer(request)
      if (interruption && (interruption.after -= 1) === 0) interruption.run()
      return reply
    }
    const device = makeDevice({ ...service, answer })
    device.kept.plain = plain
    const hold = async <Result>(name: string, work: () => Promise<Result>) => {
      const held = { window, name }
      works.add(held)
      return work().finally(() => works.delete(held))
    }
    const locks: App['windows'] = {
      runBeside: hold,
      runAlone: async (name, work) => ([...works].some(other => other.name === name) ? null : hold(name, work)),
      askBeforeLeaving: () => () => {},
    }
    return {
      device,
      interrupt: (after: number, run: () => unknown) => void (interruption = { after, run }),
      open: async () => {
        for (const work of [...works]) if (work.window === window) works.delete(work)
        const app = await device.open(load)
        Object.assign(app.windows, locks)
        return app
      },
    }
  })
}

export type Window = ReturnType<typeof makeWindows>[number]
