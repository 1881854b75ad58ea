import * as fc from 'fast-check'

import { type Reply } from '@/platform/http/fake'

import { type WalkService } from './service'

// Hundreds of files that never change: read once for all apps.
const texts = jest.requireActual<object>('@/i18n/catalogues')
jest.doMock('@/i18n/catalogues', () => texts)

/** What becomes of a call, beside "answered". */
const MISHAPS = {
  /** It never reaches the service. */
  lost: 1,
  /** The service does it, and nobody hears. */
  answerLost: 2,
  /** A gateway answers in the service's place: the service never hears of it, … */
  gateway: 1,
  /** … or does it. */
  gatewayAfter: 2,
  /** A public network answers with its log-in page, as if all were well. */
  portal: 1,
  /** Done, and told after a while. */
  late: 1,
}

export type NetworkFault = 'answered' | keyof typeof MISHAPS

/** What becomes of the calls of one step, in their order; of all further ones "answered". */
export const anyNetworkFaults = (maxLength = 8): fc.Arbitrary<NetworkFault[]> => {
  const answered = { weight: 20, arbitrary: fc.constant<NetworkFault>('answered') }
  const mishaps = Object.entries(MISHAPS).map(([fate, weight]) => ({
    weight,
    arbitrary: fc.constant(fate as NetworkFault),
  }))
  return fc.array(fc.oneof(answered, ...mishaps), { maxLength })
}

const LATE_MS = 20_000
const GATEWAY: Reply = { status: 504, text: '<html><body>504 Gateway Time-out</body></html>' }
const LOG_IN_PAGE: Reply = { status: 200, text: '<html><body>Log in</body></html>' }

/** Each its own: a common one would keep all that ever waited for it. */
const forever = () => new Promise<never>(() => {})
const after = <Value>(ms: number, value: Value) => new Promise<Value>(resolve => setTimeout(() => resolve(value), ms))

/**
 * A phone, or a window of a browser. `open` starts the app on it, with all its modules anew, and ends the one that ran
 * there before: nothing of that is answered or kept any more. What the app has stored stays.
 */
export function makeDevice(service: WalkService) {
  const kept = { plain: {} as Record<string, string | undefined>, secure: {} as Record<string, string | undefined> }
  let end = () => {}

  const device = {
    kept,
    /** Of the next calls, in their order. */
    fates: [] as NetworkFault[],
    /** Runs whenever the service has answered. */
    onAnswer: () => {},
    async open<App>(load: () => Promise<App>): Promise<App> {
      end()
      let isRunning = true
      let app: App
      await jest.isolateModulesAsync(async () => {
        const { fakeHttp } = await import('@/platform/http/fake')
        const { fakeStorage } = await import('@/platform/storage/fake')
        const { fakeSecureStorage } = await import('@/platform/secureStorage/fake')
        fakeStorage.values = kept.plain
        fakeSecureStorage.values = kept.secure
        fakeHttp.answer = async request => {
          if (!isRunning) return forever()
          const reply = await meet(device.fates.shift() ?? 'answered', request)
          return isRunning ? reply : forever()
        }
        end = () => {
          isRunning = false
          fakeStorage.values = { ...kept.plain }
          fakeSecureStorage.values = { ...kept.secure }
        }
        app = await load()
      })
      return app!
    },
  }

  async function meet(fate: NetworkFault, request: Parameters<WalkService['answer']>[0]): Promise<Reply> {
    if (fate === 'lost') return after(1000, 'offline')
    if (fate === 'gateway') return after(1000, GATEWAY)
    if (fate === 'portal') return after(1000, LOG_IN_PAGE)
    const reply = await service.answer(request)
    device.onAnswer()
    if (fate === 'answerLost') return after(1000, 'offline')
    if (fate === 'gatewayAfter') return after(1000, GATEWAY)
    return fate === 'late' ? after(LATE_MS, reply) : reply
  }

  return device
}

export type Device = ReturnType<typeof makeDevice>
