import { create } from 'zustand'

import { getColorScheme, useColorScheme } from '@/platform/colorScheme'
import { storage } from '@/platform/storage'

import { isRecord } from './read'

export type ThemeMode = 'auto' | 'dark' | 'light'
export type ResolvedTheme = 'dark' | 'light'

type ThemeState = {
  themeMode: ThemeMode
  setThemeMode: (mode: ThemeMode) => void
  /** For code outside a screen; a screen follows the device with `useResolvedTheme`. */
  getResolvedTheme: () => ResolvedTheme
}

const STORAGE_KEY = 'brontavi-theme-storage'

export const useThemeStore = create<ThemeState>()((set, get) => ({
  themeMode: 'auto',
  setThemeMode: themeMode => {
    set({ themeMode })
    void storage.set(STORAGE_KEY, JSON.stringify({ themeMode }))
  },
  getResolvedTheme: () => {
    const { themeMode } = get()
    if (themeMode !== 'auto') return themeMode
    return getColorScheme() === 'light' ? 'light' : 'dark'
  },
}))

void restoreThemeMode()

async function restoreThemeMode() {
  const untouched = useThemeStore.getState()
  const saved = readThemeMode(await storage.get(STORAGE_KEY))
  // A choice that was made while the storage was being read is the newer one.
  if (saved && useThemeStore.getState() === untouched) useThemeStore.setState({ themeMode: saved })
}

function readThemeMode(text: string | null): ThemeMode | undefined {
  try {
    const saved: unknown = JSON.parse(text ?? 'null')
    const mode = isRecord(saved) ? saved.themeMode : undefined
    return mode === 'auto' || mode === 'dark' || mode === 'light' ? mode : undefined
  } catch {
    return undefined
  }
}

/** The theme to draw in now. It follows the user's choice and, for "auto", the device. */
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
