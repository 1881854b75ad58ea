import { StackActions } from '@react-navigation/native'

import { navigationRef, type RootRoute, type RootStackParamList } from '@/core/navigation'

import { useOpenHouseLiveStore } from '../openHouseLive'
import { type TickerAction } from './messages'

/** Opens a page on top of the current one. Returns false if the navigation isn't ready yet. */
export function navigateTabBarTickerAction(action: TickerAction): boolean {
  if (!navigationRef.isReady()) return false
  if (action.type === 'live_panel') useOpenHouseLiveStore.getState().openPanel()
  else if (action.type === 'offer') push('OfferDetail', { offerId: action.offerId })
  else push(action.type === 'auction' ? 'AuctionEvent' : 'OpenHouseEvent', { eventId: action.eventId })
  return true
}

const push = <Route extends RootRoute>(route: Route, params: RootStackParamList[Route]) =>
  navigationRef.dispatch(StackActions.push(route, params))
