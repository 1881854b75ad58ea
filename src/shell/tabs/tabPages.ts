import { lazyPage } from '../layout/lazyPage'
import { MapPage } from './MapPage'

export const tabPages = {
  Radar: MapPage,
  Ulubione: MapPage,
  Wiadomości: lazyPage(async () => (await import('@/features/deal-room/list/pages')).DealroomListScreen),
  Profil: lazyPage(async () => (await import('@/features/profile/pages')).ProfileScreen),
}
