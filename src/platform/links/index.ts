import { Linking } from 'react-native'

import { succeeds } from '../succeeds'
import { type Links } from './types'

export type * from './types'

export const links: Links = {
  open: url => succeeds(Linking.openURL(url)),
  hasAppSettings: true,
  openAppSettings: () => succeeds(Linking.openSettings()),
  getInitialUrl: () => Linking.getInitialURL(),
  onUrl: listener => {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url))
    return () => subscription.remove()
  },
}
