import { lazyWithPreload } from '@/ui'

import { useOpenHouseLiveStore } from '../openHouseLive'

const LivePanel = lazyWithPreload(async () => (await import('./LivePanel')).LivePanel)

/** Loads the live panel when it is opened. Its data is in the cache, because the ticker polls for it all the time. */
export function LiveEvents() {
  const isOpen = useOpenHouseLiveStore(state => state.panelOpen)
  const { closePanel } = useOpenHouseLiveStore.getState()
  return isOpen && <LivePanel visible onClose={closePanel} />
}
