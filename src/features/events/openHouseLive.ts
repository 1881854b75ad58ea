import { create } from 'zustand'

type OpenHouseLiveState = {
  panelOpen: boolean
  /** The centre of the add button on the screen. */
  plusAnchor: { x: number; y: number }
  /** The top of the listing pill above the map. */
  offerPillTopY: number
  openPanel: () => void
  closePanel: () => void
  setPlusAnchor: (plusAnchor: { x: number; y: number }) => void
  setOfferPillTopY: (offerPillTopY: number) => void
}

/** State of the live panel, which opens from several places, and positions of the elements around it. */
export const useOpenHouseLiveStore = create<OpenHouseLiveState>()(set => ({
  panelOpen: false,
  plusAnchor: { x: 0, y: 0 },
  offerPillTopY: 0,
  openPanel: () => set({ panelOpen: true }),
  closePanel: () => set({ panelOpen: false }),
  setPlusAnchor: plusAnchor => set({ plusAnchor }),
  setOfferPillTopY: offerPillTopY => set({ offerPillTopY }),
}))
