import { TAB_BAR_BASE_HEIGHT } from '@/core/navigation'

import { useInsets } from '../layers/useInsets'

/** The tab bar leaves this much below the names of the tabs. */
const FOOT = 30

/** Of the strip that slides in on top of the bar, with news. */
export const TAB_BAR_LIVE_GROOVE_HEIGHT = 28

/** Above the bar, for the add button that stands out of it. */
const BUTTON_ROOM = 52

/** Some Android phones have a row of buttons at their foot, which needs more room. */
export function useTabBarSize() {
  const foot = Math.max(FOOT, useInsets().bottom)
  return { foot, height: TAB_BAR_BASE_HEIGHT - FOOT + foot }
}

/** What a tab's page leaves free at its end: the tab bar lies over it. */
export const useTabBarInset = () => useTabBarSize().height + BUTTON_ROOM
