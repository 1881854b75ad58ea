import { RadarHomeScreen } from '@/features/map-home'

import { useSplashDone } from '../splash/splashDone'

export const MapPage = (props: Omit<Parameters<typeof RadarHomeScreen>[0], 'splashDone'>) => (
  <RadarHomeScreen {...props} splashDone={useSplashDone()} />
)
