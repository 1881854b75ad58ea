import * as Localization from 'expo-localization'

import { type GetLocales } from './types'

export type * from './types'

export const getLocales: GetLocales = () => Localization.getLocales()
