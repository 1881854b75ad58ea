import { type NativeStackNavigationOptions } from '@react-navigation/native-stack'

import { type RootRoute } from '@/core/navigation'

export const pageOptions: Partial<Record<RootRoute, NativeStackNavigationOptions>> = {
  // It has no button that leads back.
  RadarLegacy: { gestureEnabled: true },
  // An iPhone lets it be drawn down.
  Terms: { presentation: 'modal', gestureEnabled: true },
  SmsVerification: { presentation: 'modal' },
  ContactChat: { animation: 'slide_from_right' },
  AdminRidUrud: { animation: 'slide_from_right' },
  OfferComments: { animationDuration: 260, gestureEnabled: true },
}
