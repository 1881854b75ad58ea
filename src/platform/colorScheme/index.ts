import { Appearance, type ColorSchemeName, useColorScheme as useSystemColorScheme } from 'react-native'

import { type ColorScheme, type GetColorScheme, type UseColorScheme } from './types'

export type * from './types'

const toColorScheme = (name: ColorSchemeName | null | undefined): ColorScheme =>
  name === 'light' || name === 'dark' ? name : null

export const getColorScheme: GetColorScheme = () => toColorScheme(Appearance.getColorScheme())

export const useColorScheme: UseColorScheme = () => toColorScheme(useSystemColorScheme())
