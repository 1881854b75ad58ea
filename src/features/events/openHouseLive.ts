import { create } from 'zustand'

type OpenHouseLiveState = {
  panelOpen: boolean
  openPanel: () => void
  closePanel: () => void
}

/** State of the live panel, which opens from several places. */
export const useOpenHouseLiveStore = create<OpenHouseLiveState>()(set => ({
  panelOpen: false,
  openPanel: () => set({ panelOpen: true }),
  closePanel: () => set({ panelOpen: false }),
}))
