import { create } from 'zustand'

/** Where the dock of recent chats sits: in its usual place, or so far from the top right corner of the screen. */
type FloatingChatsAnchor = { mode: 'default' } | { mode: 'radarFilter'; top: number; right: number }

type FloatingChatsLayoutState = {
  anchor: FloatingChatsAnchor
  setAnchor: (anchor: FloatingChatsAnchor) => void
}

export const useFloatingChatsLayoutStore = create<FloatingChatsLayoutState>()(set => ({
  anchor: { mode: 'default' },
  setAnchor: anchor => set({ anchor }),
}))
