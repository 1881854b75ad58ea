/** Null when the device reports none. */
export type ColorScheme = 'light' | 'dark' | null

export type GetColorScheme = () => ColorScheme

/** Follows the device while the component is shown. */
export type UseColorScheme = () => ColorScheme
