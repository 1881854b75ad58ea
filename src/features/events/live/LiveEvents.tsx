import { lazyWithPreload } from '@/ui'

import { useOpenHouseLiveStore } from '../openHouseLive'

const LivePanel = lazyWithPreload(async () => (await import('./LivePanel')).LivePanel)

/** The live panel, whenever somebody opens it. What it shows is at hand: the ticker asks for it all the time. */
export function LiveEvents() {
  const isOpen = useOpenHouseLiveStore(state => state.panelOpen)
  const { closePanel } = useOpenHouseLiveStore.getState()
  return isOpen && <LivePanel visible onClose={closePanel} />
}
