import { type ComponentType } from 'react'

import { type RootRoute, type RootScreenProps } from '@/core/navigation'

import { chatPage } from './layout/chatPage'
import { lazyPage } from './layout/lazyPage'
import { MainTabs } from './tabs/MainTabs'

/** The page of every route of the root stack; the first one is open at the start. */
export const pages: { [Route in RootRoute]: ComponentType<RootScreenProps<Route>> } = {
  MainTabs,
  RadarLegacy: lazyPage(async () => (await import('@/features/radar/legacy/pages')).Radar),
  OfferDetail: lazyPage(async () => (await import('@/features/offer-page/pages')).OfferDetailScreen),
  EditOffer: lazyPage(async () => (await import('@/features/offer-tools/pages')).EditOfferScreen),
  Terms: lazyPage(async () => (await import('@/features/account/pages')).TermsScreen),
  SmsVerification: lazyPage(async () => (await import('@/features/account/pages')).SmsVerificationScreen),
  DealroomList: lazyPage(async () => (await import('@/features/deal-room/list/pages')).DealroomListScreen),
  DealroomChat: chatPage(async () => (await import('@/features/deal-room/pages')).DealroomChatScreen),
  ContactChat: chatPage(async () => (await import('@/features/messages/pages')).ContactChatScreen),
  BrontaDiscovery: lazyPage(async () => (await import('@/features/discovery/pages')).BrontaDiscoveryMode),
  AdminNativeImport: lazyPage(async () => (await import('@/features/offer-tools/pages')).AdminNativeImportScreen),
  AdminRidUrud: lazyPage(async () => (await import('@/features/admin/pages')).AdminRidUrudScreen),
  OfferComments: lazyPage(async () => (await import('@/features/offer-tools/pages')).OfferCommentsScreen),
  OpenHouseHub: lazyPage(async () => (await import('@/features/events/pages')).OpenHouseHubScreen),
  OpenHouseCreate: lazyPage(async () => (await import('@/features/events/pages')).OpenHouseCreateScreen),
  OpenHouseEvent: lazyPage(async () => (await import('@/features/events/pages')).OpenHouseEventScreen),
  AuctionHub: lazyPage(async () => (await import('@/features/events/pages')).AuctionHubScreen),
  AuctionCreate: lazyPage(async () => (await import('@/features/events/pages')).AuctionCreateScreen),
  AuctionEvent: lazyPage(async () => (await import('@/features/events/pages')).AuctionEventScreen),
}
