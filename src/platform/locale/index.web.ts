import * as Localization from 'expo-localization'

import { type GetLocales, type TellLanguage } from './types'

export type * from './types'

export const getLocales: GetLocales = () => Localization.getLocales()

export const tellLanguage: TellLanguage = language => {
  document.documentElement.lang = language
}
