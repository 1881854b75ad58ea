import { type NativeStackNavigationOptions } from '@react-navigation/native-stack'

import { type RootRoute } from '@/core/navigation'

export const pageOptions: Partial<Record<RootRoute, NativeStackNavigationOptions>> = {
  // The page has no back button.
  RadarLegacy: { gestureEnabled: true },
  // On iOS, modal pages can be dragged down.
  Terms: { presentation: 'modal', gestureEnabled: true },
  SmsVerification: { presentation: 'modal' },
  ContactChat: { animation: 'slide_from_right' },
  AdminRidUrud: { animation: 'slide_from_right' },
  OfferComments: { animationDuration: 260, gestureEnabled: true },
}
