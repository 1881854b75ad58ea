import { type NativeStackNavigationOptions } from '@react-navigation/native-stack'
import { type ComponentType } from 'react'

import { type RootRoute, type RootScreenProps } from '@/core/navigation'

import { lazyPage } from './lazyPage'
import { pendingPage } from './PendingPage'
import { MainTabs } from './tabs/MainTabs'

/** The page of every route of the root stack; the first one is open at the start. */
export const pages: { [Route in RootRoute]: ComponentType<RootScreenProps<Route>> } = {
  MainTabs,
  RadarLegacy: pendingPage('tabs.radar'),
  OfferDetail: pendingPage('dealroom.chat.defaultTitle'),
  EditOffer: pendingPage('offer.edit.header.title'),
  Terms: lazyPage(async () => (await import('@/features/account')).TermsScreen),
  SmsVerification: lazyPage(async () => (await import('@/features/account')).SmsVerificationScreen),
  DealroomList: pendingPage('tabs.messages'),
  DealroomChat: pendingPage('dealroom.chat.defaultTitle'),
  ContactChat: pendingPage('contact.errors.title'),
  BrontaDiscovery: pendingPage('openHouse.hub.tabDiscover'),
  AdminNativeImport: pendingPage('profile.proExtras.features.insider.title'),
  AdminRidUrud: pendingPage('profile.proExtras.features.insider.tag'),
  OfferComments: pendingPage('profile.myOffers.comments'),
  OpenHouseHub: pendingPage('openHouse.hub.title'),
  OpenHouseCreate: pendingPage('openHouse.create.title'),
  OpenHouseEvent: pendingPage('openHouse.event.title'),
  AuctionHub: pendingPage('auction.hub.title'),
  AuctionCreate: pendingPage('auction.create.title'),
  AuctionEvent: pendingPage('auction.event.title'),
}

export const pageOptions: Partial<Record<RootRoute, NativeStackNavigationOptions>> = {
  Terms: { presentation: 'modal' },
  SmsVerification: { presentation: 'modal' },
  ContactChat: { animation: 'slide_from_right' },
  AdminRidUrud: { animation: 'slide_from_right' },
  OfferComments: { animationDuration: 260, gestureEnabled: true },
}
