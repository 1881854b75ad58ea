import { primary, type ResolvedTheme, themePalettes } from '@/core/theme'

const light = {
  background: themePalettes.light.background,
  /** Cards, sheets and rows. */
  surface: '#ffffff',
  /** Elements raised above a surface: the thumb of a switch, a menu. */
  surfaceRaised: '#ffffff',
  surfacePressed: '#f2f2f7',
  /** Background of fields, chips and quiet buttons. */
  fill: 'rgba(118,118,128,0.11)',
  border: 'rgba(0,0,0,0.07)',
  separator: 'rgba(0,0,0,0.05)',
  backdrop: 'rgba(0,0,0,0.38)',
  glass: 'rgba(255,255,255,0.55)',

  text: themePalettes.light.text,
  textMuted: '#636366',
  /** Chevrons and disabled elements. */
  textFaint: '#a5a5aa',
  /** Text and icons on the accent colours below. */
  onAccent: '#ffffff',

  accent: primary,
  accentSoft: 'rgba(16,185,129,0.12)',
  success: '#34c759',
  successSoft: 'rgba(52,199,89,0.13)',
  info: '#0a84ff',
  infoSoft: 'rgba(10,132,255,0.1)',
  warning: '#ff9f0a',
  warningSoft: 'rgba(255,159,10,0.14)',
  danger: '#ff3b30',
  dangerSoft: 'rgba(255,59,48,0.09)',
  purple: '#af52de',
  purpleSoft: 'rgba(175,82,222,0.11)',
}

export type Colors = typeof light
export type ColorName = keyof Colors
/** A token, or any CSS colour. */
export type AnyColor = ColorName | (string & {})

const dark: Colors = {
  background: themePalettes.dark.background,
  surface: '#1c1c1e',
  surfaceRaised: '#2c2c2e',
  surfacePressed: '#2c2c2e',
  fill: 'rgba(118,118,128,0.24)',
  border: 'rgba(255,255,255,0.11)',
  separator: 'rgba(255,255,255,0.05)',
  backdrop: 'rgba(0,0,0,0.5)',
  glass: 'rgba(10,10,12,0.55)',

  text: themePalettes.dark.text,
  textMuted: '#a1a1a6',
  textFaint: '#636366',
  onAccent: '#ffffff',

  accent: primary,
  accentSoft: 'rgba(16,185,129,0.18)',
  success: '#34c759',
  successSoft: 'rgba(52,199,89,0.18)',
  info: '#0a84ff',
  infoSoft: 'rgba(10,132,255,0.18)',
  warning: '#ff9f0a',
  warningSoft: 'rgba(255,159,10,0.18)',
  danger: '#ff3b30',
  dangerSoft: 'rgba(255,59,48,0.16)',
  purple: '#bf5af2',
  purpleSoft: 'rgba(191,90,242,0.18)',
}

/** Text variants of the accent colours: readable on every surface, and on their own soft background. */
const lightInks = {
  accent: '#04704f',
  success: '#17702f',
  info: '#005bbd',
  warning: '#8f4c00',
  danger: '#bd1c15',
  purple: '#8330b5',
}

const darkInks: typeof lightInks = {
  accent: '#34d399',
  success: '#4cd964',
  info: '#6ab7ff',
  warning: '#ffb340',
  danger: '#ff8a80',
  purple: '#d596f7',
}

const space = { tiny: 4, small: 8, medium: 12, large: 16, huge: 24, giant: 32 }

const radius = { small: 8, medium: 12, large: 16, huge: 20, giant: 28, round: 999 }

const lightShadows = {
  /** Cards on the page. */
  card: '0px 6px 18px rgba(37,48,65,0.09)',
  /** Small things on a surface. */
  raised: '0px 2px 8px rgba(37,48,65,0.14)',
  /** Sheets, dialogs and bars over the page. */
  floating: '0px 14px 44px rgba(30,38,52,0.24)',
}

const darkShadows: typeof lightShadows = {
  card: '0px 10px 20px rgba(0,0,0,0.42)',
  raised: '0px 2px 8px rgba(0,0,0,0.4)',
  floating: '0px 18px 50px rgba(0,0,0,0.7)',
}

const makeTheme = (mode: ResolvedTheme, colors: Colors, shadow: typeof lightShadows) => ({
  mode,
  isDark: mode === 'dark',
  colors,
  shadow,
  space,
  radius,
})

export type Theme = ReturnType<typeof makeTheme>

export const themes: Record<ResolvedTheme, Theme> = {
  light: makeTheme('light', light, lightShadows),
  dark: makeTheme('dark', dark, darkShadows),
}

export const colorOf = ({ colors }: Theme, color: AnyColor): string => colors[color as ColorName] ?? color

/** Returns the text variant of a token. CSS colours stay as they are. */
export const textColorOf = (theme: Theme, color: AnyColor): string =>
  (theme.isDark ? darkInks : lightInks)[color as keyof typeof lightInks] ?? colorOf(theme, color)

/** Returns the background variant of a token, for white text on it. CSS colours stay as they are. */
export const fillOf = (theme: Theme, color: AnyColor): string =>
  lightInks[color as keyof typeof lightInks] ?? colorOf(theme, color)

/** Makes a "#rrggbb" colour translucent. Other notations stay as they are. */
export const withAlpha = (color: string, alpha: number): string =>
  /^#[\da-f]{6}$/i.test(color)
    ? color +
      Math.round(alpha * 255)
        .toString(16)
        .padStart(2, '0')
    : color
