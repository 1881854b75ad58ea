import * as fc from 'fast-check'

import { type Reply } from '@/platform/http/fake'

import { type SimulationService } from './service'

// Hundreds of files that never change: loaded once and shared by all isolated copies of the app.
const texts = jest.requireActual<object>('@/i18n/catalogues')
jest.doMock('@/i18n/catalogues', () => texts)

/** Network faults with their weights. */
const FAULT_WEIGHTS = {
  /** The request never reaches the service. */
  lost: 1,
  /** The service handles the request, but the response is lost. */
  answerLost: 2,
  /** A gateway answers 504 without forwarding the request. */
  gateway: 1,
  /** A gateway answers 504 although the service has handled the request. */
  gatewayAfter: 2,
  /** A captive portal answers 200 with its log-in page. */
  portal: 1,
  /** The service handles the request; the response arrives after `LATE_MS`. */
  late: 1,
}

export type NetworkFault = 'answered' | keyof typeof FAULT_WEIGHTS

/** Faults for the requests of one step, in their order. All further requests are answered. */
export const anyNetworkFaults = (maxLength = 8): fc.Arbitrary<NetworkFault[]> => {
  const answered = { weight: 20, arbitrary: fc.constant<NetworkFault>('answered') }
  const mishaps = Object.entries(FAULT_WEIGHTS).map(([fate, weight]) => ({
    weight,
    arbitrary: fc.constant(fate as NetworkFault),
  }))
  return fc.array(fc.oneof(answered, ...mishaps), { maxLength })
}

const LATE_MS = 20_000
const GATEWAY: Reply = { status: 504, text: '<html><body>504 Gateway Time-out</body></html>' }
const LOG_IN_PAGE: Reply = { status: 200, text: '<html><body>Log in</body></html>' }

/** A new promise for each call: a shared one would keep a reference to everything that awaits it. */
const forever = () => new Promise<never>(() => {})
const after = <Value>(ms: number, value: Value) => new Promise<Value>(resolve => setTimeout(() => resolve(value), ms))

/**
 * A phone, or a browser tab. `open` starts the app with all its modules loaded anew, and ends the one that ran there
 * before: that one gets no more responses and stores nothing. What it has stored so far stays.
 */
export function makeDevice(service: SimulationService) {
  const kept = { plain: {} as Record<string, string | undefined>, secure: {} as Record<string, string | undefined> }
  let end = () => {}

  const device = {
    kept,
    /** Faults for the next requests, in their order. */
    fates: [] as NetworkFault[],
    /** Runs after each request that the service has handled. */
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

  async function meet(fate: NetworkFault, request: Parameters<SimulationService['answer']>[0]): Promise<Reply> {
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
