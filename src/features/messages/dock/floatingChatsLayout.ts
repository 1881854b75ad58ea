import { create } from 'zustand'

import { useOnFocus } from '@/core/hooks'

/** Position of the dock: its default place, or the distance from the top right corner of the screen. */
type FloatingChatsAnchor = { mode: 'default' } | { mode: 'radarFilter'; top: number; right: number }

type FloatingChatsLayoutState = {
  anchor: FloatingChatsAnchor
  setAnchor: (anchor: FloatingChatsAnchor) => void
}

export const useFloatingChatsLayoutStore = create<FloatingChatsLayoutState>()(set => ({
  anchor: { mode: 'default' },
  setAnchor: anchor => set({ anchor }),
}))

/**
 * While the page is focused, places the dock below the right end of its top bar, where it covers nothing else. Null
 * leaves the dock in its default place.
 */
export function useChatsDockBelow(barEnd: number | null) {
  useOnFocus(() => {
    if (barEnd === null) return
    const anchor = { mode: 'radarFilter', top: barEnd, right: 19 } as const
    useFloatingChatsLayoutStore.getState().setAnchor(anchor)
    return () => {
      // The next page may have placed the dock already.
      const layout = useFloatingChatsLayoutStore.getState()
      if (layout.anchor === anchor) layout.setAnchor({ mode: 'default' })
    }
  }, barEnd)
}
