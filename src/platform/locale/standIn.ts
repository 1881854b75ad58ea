import { freshState } from '@/testing/standIns'

import { type DeviceLocale, type GetLocales, type TellLanguage } from './types'

export type * from './types'

export const localeStandIn = freshState(() => ({
  locales: [{ languageTag: 'pl-PL', languageCode: 'pl', regionCode: 'PL' }] as DeviceLocale[],
  toldLanguage: '',
}))

export const getLocales: GetLocales = () => localeStandIn.locales

export const tellLanguage: TellLanguage = language => void (localeStandIn.toldLanguage = language)
