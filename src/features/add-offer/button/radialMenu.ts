import Radio from 'lucide-react-native/icons/radio'
import Sparkles from 'lucide-react-native/icons/sparkles'
import Sun from 'lucide-react-native/icons/sun'

import { type TextKey } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { useThemeStore } from '@/core/theme'
import { useOpenHouseLiveStore } from '@/features/events'
import { type IconGlyph } from '@/ui'

export type RadialMenuItem = {
  key: 'DISCOVERY' | 'LIVE' | 'THEME_LIGHT'
  label: TextKey
  icon: IconGlyph
  /** 0 points right, 90 down. */
  angleDeg: number
  /** From the centre of the button. */
  distance: number
  /** Largest accepted angle between the finger and `angleDeg`. */
  toleranceDeg: number
  tint: string
  glassBg: { dark: string; light: string }
  run: () => void
}

export const radialMenuItems: readonly RadialMenuItem[] = [
  {
    key: 'DISCOVERY',
    label: 'addOffer.button.discovery',
    icon: Sparkles,
    angleDeg: 180,
    distance: 90,
    toleranceDeg: 35,
    tint: '#D4AF37',
    glassBg: { dark: 'rgba(212,175,55,0.28)', light: 'rgba(212,175,55,0.2)' },
    run: () => navigate('BrontaDiscovery'),
  },
  {
    key: 'LIVE',
    label: 'addOffer.button.live',
    icon: Radio,
    angleDeg: 270,
    distance: 105,
    toleranceDeg: 35,
    tint: '#F59E0B',
    glassBg: { dark: 'rgba(245,158,11,0.32)', light: 'rgba(245,158,11,0.22)' },
    run: () => useOpenHouseLiveStore.getState().openPanel(),
  },
  {
    key: 'THEME_LIGHT',
    label: 'addOffer.button.lightTheme',
    icon: Sun,
    angleDeg: 0,
    distance: 130,
    toleranceDeg: 8,
    tint: '#FBBF24',
    glassBg: { dark: 'rgba(251,191,36,0.28)', light: 'rgba(251,191,36,0.2)' },
    run: () => useThemeStore.getState().setThemeMode('light'),
  },
]

const EDGE = 4

/** Limits a pill's horizontal distance from the button, so that it fits into a narrow window. */
export function keepInWindow(x: number, pillWidth: number, windowWidth: number): number {
  'worklet'
  const room = (windowWidth - pillWidth) / 2 - EDGE
  return Math.max(-room, Math.min(room, x))
}

const DEAD_ZONE = 30

/** The menu item in the finger's direction, given its offset from the button's centre. */
export function radialMenuItemAt(dx: number, dy: number): RadialMenuItem | null {
  if (Math.hypot(dx, dy) < DEAD_ZONE) return null
  const angle = (Math.atan2(dy, dx) * 180) / Math.PI
  const distanceTo = ({ angleDeg }: RadialMenuItem) => {
    const difference = Math.abs(angle - angleDeg) % 360
    return Math.min(difference, 360 - difference)
  }
  // The directions don't overlap, so at most one item matches.
  return radialMenuItems.find(item => distanceTo(item) <= item.toleranceDeg) ?? null
}
