import * as Localization from 'expo-localization'

import { type GetLocales, type SetDocumentLanguage } from './types'

export type * from './types'

export const getLocales: GetLocales = () => Localization.getLocales()

// A phone's screen reader goes by the language of the device.
export const setDocumentLanguage: SetDocumentLanguage = () => {}
