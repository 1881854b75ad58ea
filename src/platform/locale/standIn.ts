import { freshState } from '@/testing/standIns'

import { type DeviceLocale, type GetLocales } from './types'

export type * from './types'

export const localeStandIn = freshState(() => ({
  locales: [{ languageTag: 'pl-PL', languageCode: 'pl', regionCode: 'PL' }] as DeviceLocale[],
}))

export const getLocales: GetLocales = () => localeStandIn.locales
