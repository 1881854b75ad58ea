import { createFakeState, makeListeners } from '@/testing/fakes'

import { type Links } from './types'

export type * from './types'

const incoming = makeListeners<[string]>()

const device = createFakeState(() => ({
  opened: [] as string[],
  timesSettingsOpened: 0,
  /** Opening links and settings fails. */
  isBroken: false,
  initialUrl: null as string | null,
}))

export const fakeLinks = Object.assign(device, { receive: incoming.call })

export const links: Links = {
  open: async url => {
    device.opened.push(url)
    return !device.isBroken
  },
  hasAppSettings: true,
  openAppSettings: async () => {
    device.timesSettingsOpened += 1
    return !device.isBroken
  },
  getInitialUrl: async () => device.initialUrl,
  onUrl: incoming.add,
}
