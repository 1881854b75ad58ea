import * as Localization from 'expo-localization'

import { type GetLocales, type SetDocumentLanguage } from './types'

export type * from './types'

export const getLocales: GetLocales = () => Localization.getLocales()

// Screen readers on phones use the language of the device.
export const setDocumentLanguage: SetDocumentLanguage = () => {}
