import { create } from 'zustand'

import { getColorScheme, useColorScheme } from '@/platform/colorScheme'

import { savedChoice } from './saved'
import { parseMaybeJson } from './values'

export type ThemeMode = 'auto' | 'dark' | 'light'
export type ResolvedTheme = 'dark' | 'light'

type ThemeState = {
  themeMode: ThemeMode
  setThemeMode: (mode: ThemeMode) => void
  /** For code outside a screen; a screen follows the device with `useResolvedTheme`. */
  getResolvedTheme: () => ResolvedTheme
}

const savedMode = savedChoice<ThemeMode>('brontavi-theme-storage', ['auto', 'dark', 'light'], {
  read: text => parseMaybeJson(text).themeMode,
  write: themeMode => JSON.stringify({ themeMode }),
})

export const useThemeStore = create<ThemeState>()((set, get) => ({
  themeMode: 'auto',
  setThemeMode: themeMode => {
    set({ themeMode })
    void savedMode.save(themeMode)
  },
  getResolvedTheme: () => {
    const { themeMode } = get()
    if (themeMode !== 'auto') return themeMode
    return getColorScheme() === 'light' ? 'light' : 'dark'
  },
}))

void savedMode.load().then(themeMode => themeMode && useThemeStore.setState({ themeMode }))

/** The current theme: the user's choice or, for "auto", that of the device. */
export function useResolvedTheme(): ResolvedTheme {
  const themeMode = useThemeStore(state => state.themeMode)
  const deviceScheme = useColorScheme()
  return themeMode === 'auto' ? (deviceScheme ?? 'light') : themeMode
}

/** The colours handed to screens that take a `theme`. */
export type ThemePalette = { background: string; text: string; subtitle: string; glass: ResolvedTheme }

export const themePalettes: Record<ResolvedTheme, ThemePalette> = {
  light: { background: '#f5f5f7', text: '#1d1d1f', subtitle: '#86868b', glass: 'light' },
  dark: { background: '#000000', text: '#f5f5f7', subtitle: '#86868b', glass: 'dark' },
}

export const primary = '#10b981'

/** Behind every page of the root stack and the tabs. */
export const sceneBackground: Record<ResolvedTheme, string> = { light: '#F2F2F7', dark: '#000000' }
