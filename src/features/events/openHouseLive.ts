import { create } from 'zustand'

import { onUserChange } from '@/core/session'

/** An open house that is live now, as the service sends it. */
export type OpenHouseTickerItem = {
  id: number | string
  eventId: number
  offerId: number
  title: string
  city: string | null
  district: string | null
  startsAt: string
  spotsLeft: number
  imageUrl: string | null
  lat: number | null
  lng: number | null
}

type OpenHouseLiveState = {
  items: readonly OpenHouseTickerItem[]
  /** The newest first. */
  reservedEventIds: readonly number[]
  panelOpen: boolean
  /** The centre of the add button on the screen. */
  plusAnchor: { x: number; y: number }
  /** The top of the listing pill above the map. */
  offerPillTopY: number
  setItems: (items: readonly OpenHouseTickerItem[]) => void
  setReservedEventIds: (ids: readonly number[]) => void
  addReservedEventId: (id: number) => void
  removeReservedEventId: (id: number) => void
  openPanel: () => void
  closePanel: () => void
  setPlusAnchor: (plusAnchor: { x: number; y: number }) => void
  setOfferPillTopY: (offerPillTopY: number) => void
}

export const useOpenHouseLiveStore = create<OpenHouseLiveState>()((set, get) => ({
  items: [],
  reservedEventIds: [],
  panelOpen: false,
  plusAnchor: { x: 0, y: 0 },
  offerPillTopY: 0,
  setItems: items => set({ items }),
  setReservedEventIds: reservedEventIds => set({ reservedEventIds }),
  addReservedEventId: id => {
    const { reservedEventIds } = get()
    if (!reservedEventIds.includes(id)) set({ reservedEventIds: [id, ...reservedEventIds] })
  },
  removeReservedEventId: id => set({ reservedEventIds: get().reservedEventIds.filter(reserved => reserved !== id) }),
  openPanel: () => set({ panelOpen: true }),
  closePanel: () => set({ panelOpen: false }),
  setPlusAnchor: plusAnchor => set({ plusAnchor }),
  setOfferPillTopY: offerPillTopY => set({ offerPillTopY }),
}))

onUserChange(() => useOpenHouseLiveStore.getState().setReservedEventIds([]))
