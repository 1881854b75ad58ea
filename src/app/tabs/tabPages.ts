import { ProfileScreen } from '@/features/profile'

import { pendingPage } from '../PendingPage'
import { MapPage } from './MapPage'

export const tabPages = {
  Radar: MapPage,
  Ulubione: MapPage,
  Wiadomości: pendingPage('tabs.messages'),
  Profil: ProfileScreen,
}
