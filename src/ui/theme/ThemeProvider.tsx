import { createContext, type PropsWithChildren, useContext } from 'react'

import { type ResolvedTheme, useResolvedTheme } from '@/core/theme'

import { type Theme, themes } from './tokens'

export const ThemeContext = createContext<Theme>(themes.light)

/** Once around the app; again around a part that keeps one `mode` whatever the user chose. */
export function ThemeProvider({ mode, children }: PropsWithChildren<{ mode?: ResolvedTheme }>) {
  const resolved = useResolvedTheme()
  return <ThemeContext value={themes[mode ?? resolved]}>{children}</ThemeContext>
}

export const useTheme = () => useContext(ThemeContext)

const made = new WeakMap<object, Partial<Record<ResolvedTheme, unknown>>>()

/**
 * What `createStyles` gives for the current theme. It stands outside of the component, wraps its styles in
 * `StyleSheet.create`, and runs once for each theme.
 */
export function useStyles<S>(createStyles: (theme: Theme) => S): S {
  const theme = useTheme()
  const known = made.get(createStyles) ?? {}
  made.set(createStyles, known)
  return (known[theme.mode] ??= createStyles(theme)) as S
}
