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
    // iOS may remount the app after a long time in the background, and still return the link that launched it.
    if (isLaunchOver) return null
    isLaunchOver = Platform.OS === 'ios'
    return Linking.getInitialURL()
  },
  onUrl: listener => {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url))
    return () => subscription.remove()
  },
}
