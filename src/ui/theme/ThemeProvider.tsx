import { createContext, type PropsWithChildren, useContext } from 'react'

import { type ResolvedTheme, useResolvedTheme } from '@/core/theme'

import { type Theme, themes } from './tokens'

export const ThemeContext = createContext<Theme>(themes.light)

/** Wraps the app, and parts of it that have a fixed `mode`. */
export function ThemeProvider({ mode, children }: PropsWithChildren<{ mode?: ResolvedTheme }>) {
  const resolved = useResolvedTheme()
  return <ThemeContext value={themes[mode ?? resolved]}>{children}</ThemeContext>
}

export const useTheme = () => useContext(ThemeContext)

const made = new WeakMap<object, Partial<Record<ResolvedTheme, unknown>>>()

/**
 * Returns the styles for the current theme. Define `createStyles` outside of the component, with `StyleSheet.create`:
 * it runs once per theme.
 */
export function useStyles<S>(createStyles: (theme: Theme) => S): S {
  const theme = useTheme()
  const known = made.get(createStyles) ?? {}
  made.set(createStyles, known)
  return (known[theme.mode] ??= createStyles(theme)) as S
}
