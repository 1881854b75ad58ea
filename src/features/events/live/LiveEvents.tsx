import { useOpenHouseReservations, useOpenHouseTicker } from '@/data/events'
import { lazyPiece } from '@/ui'

import { useOpenHouseLiveStore } from '../openHouseLive'

const LivePanel = lazyPiece(async () => (await import('./LivePanel')).LivePanel)

const NEWS_MS = 60_000

/** Keeps what is on at hand while the app is open, and shows it whenever somebody opens the panel. */
export function LiveEvents() {
  const isOpen = useOpenHouseLiveStore(state => state.panelOpen)
  const { closePanel } = useOpenHouseLiveStore.getState()
  return (
    <>
      <News />
      {isOpen && <LivePanel visible onClose={closePanel} />}
    </>
  )
}

/** Apart, for its answers draw nothing here. */
function News() {
  useOpenHouseTicker({ during: 'mounted', everyMs: NEWS_MS })
  useOpenHouseReservations({ during: 'mounted' })
  return null
}
