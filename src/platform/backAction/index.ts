import { BackHandler } from 'react-native'

import { type OnBackAction } from './types'

export type * from './types'

export const onBackAction: OnBackAction = listener => {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener)
  return () => subscription.remove()
}
