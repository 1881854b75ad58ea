import { RadarHomeScreen } from '@/features/map-home'

import { lazyPage } from '../layout/lazyPage'
import { useSplashDone } from '../splash/splashDone'

const MapPage = (props: Omit<Parameters<typeof RadarHomeScreen>[0], 'splashDone'>) => (
  <RadarHomeScreen {...props} splashDone={useSplashDone()} />
)

export const tabPages = {
  Radar: MapPage,
  Ulubione: MapPage,
  Wiadomości: lazyPage(async () => (await import('@/features/deal-room/list/pages')).DealroomListScreen),
  Profil: lazyPage(async () => (await import('@/features/profile/pages')).ProfileScreen),
}
