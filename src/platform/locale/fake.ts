import { createFakeState } from '@/testing/fakes'

import { type DeviceLocale, type GetLocales, type SetDocumentLanguage } from './types'

export type * from './types'

export const fakeLocale = createFakeState(() => ({
  locales: [{ languageTag: 'pl-PL', languageCode: 'pl', regionCode: 'PL' }] as DeviceLocale[],
  toldLanguage: '',
}))

export const getLocales: GetLocales = () => fakeLocale.locales

export const setDocumentLanguage: SetDocumentLanguage = language => void (fakeLocale.toldLanguage = language)
