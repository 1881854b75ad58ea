import CalendarClock from 'lucide-react-native/icons/calendar-clock'
import Check from 'lucide-react-native/icons/check'
import Play from 'lucide-react-native/icons/play'
import Zap from 'lucide-react-native/icons/zap'

import { type ColorName, colorOf, type IconGlyph, type Theme, withAlpha } from '@/ui'

import { type DealSection } from './state/arrangeDeals'

export const sectionLooks: Record<DealSection, { icon: IconGlyph; color: ColorName }> = {
  presentation: { icon: CalendarClock, color: 'success' },
  started: { icon: Play, color: 'warning' },
  active: { icon: Zap, color: 'success' },
  finalized: { icon: Check, color: 'purple' },
}

/** Background of a section's rows. */
export const tintOf = (theme: Theme, section: DealSection) =>
  withAlpha(colorOf(theme, sectionLooks[section].color), theme.isDark ? 0.12 : 0.08)

/** Accent colour of the deal rooms: for icons and borders, for text, and as a background of white text. */
export const goldOf = ({ isDark }: Pick<Theme, 'isDark'>) =>
  isDark
    ? { mark: '#D4AF37', ink: '#D4AF37', ground: '#8A6508' }
    : { mark: '#B8860B', ink: '#7D5C05', ground: '#8A6508' }
