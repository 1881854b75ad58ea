import { type Device, makeDevice } from './device'
import { type SimulationService } from './service'

type Values = Device['kept']['secure']

/** Tabs of one browser. They share its storage, and are notified when another tab changes the secure storage. */
export function makeTabs(service: SimulationService, count: number) {
  const plain: Values = {}
  const safe: Values = {}
  const hear: ((key: string) => void)[] = []

  return Array.from({ length: count }, (_, own) => {
    const notifyOthers = (key: string, value?: string) => {
      if (safe[key] !== value) hear.forEach((tell, other) => other !== own && queueMicrotask(() => tell(key)))
    }
    const tab = makeDevice(service)
    tab.kept.plain = plain
    tab.kept.secure = new Proxy(safe, {
      set: (_, key: string, value: string) => {
        notifyOthers(key, value)
        safe[key] = value
        return true
      },
      deleteProperty: (_, key: string) => {
        notifyOthers(key)
        return delete safe[key]
      },
    })
    const openHere = tab.open
    return Object.assign(tab, {
      open: <App>(load: () => Promise<App>) =>
        openHere(async () => {
          const { fakeSecureStorage } = await import('@/platform/secureStorage/fake')
          hear[own] = key => fakeSecureStorage.listeners.forEach(tell => tell(key))
          return load()
        }),
    })
  })
}
