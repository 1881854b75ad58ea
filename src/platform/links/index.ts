import { Linking, Platform } from 'react-native'

import { succeeds } from '../succeeds'
import { type Links } from './types'

export type * from './types'

let isLaunchOver = false

export const links: Links = {
  open: url => succeeds(Linking.openURL(url)),
  hasAppSettings: true,
  openAppSettings: () => succeeds(Linking.openSettings()),
  getInitialUrl: async () => {
    // An iPhone that draws the app anew after a long time away still names the link that once started it.
    if (isLaunchOver) return null
    isLaunchOver = Platform.OS === 'ios'
    return Linking.getInitialURL()
  },
  onUrl: listener => {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url))
    return () => subscription.remove()
  },
}
