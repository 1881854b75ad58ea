import { TAB_BAR_BASE_HEIGHT } from '@/core/navigation'

import { useInsets } from '../layers/useInsets'

/** Space below the titles of the tabs. */
const FOOT = 30

/** Height of the strip with news that slides in at the upper edge of the bar. */
export const TAB_BAR_LIVE_GROOVE_HEIGHT = 28

/** Space above the bar for the add button, which sticks out. */
const BUTTON_ROOM = 52

/** Android's navigation buttons need more space below the bar. */
export function useTabBarSize() {
  const foot = Math.max(FOOT, useInsets().bottom)
  return { foot, height: TAB_BAR_BASE_HEIGHT - FOOT + foot }
}

/** Bottom padding for tab pages, because the tab bar covers their end. */
export const useTabBarInset = () => useTabBarSize().height + BUTTON_ROOM
