import { type BottomTabScreenProps } from '@react-navigation/bottom-tabs'
import {
  CommonActions,
  type CompositeScreenProps,
  createNavigationContainerRef,
  type NavigationAction,
  type NavigationState,
  type NavigatorScreenParams,
  type Router,
  StackActions,
} from '@react-navigation/native'
import { type NativeStackScreenProps } from '@react-navigation/native-stack'

type Id = number | string

/** Any page, and what it was opened with. */
export type Page = { name: string; params?: object }

type MapTabParams =
  | {
      favoritesOnly?: boolean
      favoritesScope?: 'MINE' | 'FAVORITES'
      /** Shows the list of the radar's matches. */
      radarFocus?: 'matches'
      /** An area is being picked: the map has the whole screen. */
      hidesTabBar?: boolean
    }
  | undefined

type MessagesParams = { messagesSegment?: 'contact' | 'dealrooms' } | undefined

export type AddOfferParamList = Record<'Step1' | 'Step2' | 'Step3' | 'Step4' | 'Step5' | 'Step6', undefined>

export type MainTabParamList = {
  Radar: MapTabParams
  Ulubione: MapTabParams
  Dodaj: NavigatorScreenParams<AddOfferParamList> | undefined
  Wiadomości: MessagesParams
  Profil:
    | {
        authIntent?: 'login' | 'register'
        prefillEmail?: string
        openManageListings?: boolean
        /** The page that a guest tried to open. It opens after the sign-in, above the tab that was open before. */
        wantedPage?: Page & { tab?: MainTabRoute }
      }
    | undefined
}

export type RootStackParamList = {
  MainTabs: NavigatorScreenParams<MainTabParamList> | undefined
  RadarLegacy: { openCalibration?: boolean } | undefined
  /** With `offer` the page has content at once; an id alone is enough. */
  OfferDetail: { offer?: { id?: Id }; id?: Id; offerId?: Id }
  EditOffer: { offerId: Id }
  Terms: { initialScrollTo?: 'privacy' } | undefined
  SmsVerification: { fromRegister?: boolean } | undefined
  DealroomList: MessagesParams
  DealroomChat: { dealId: Id; offerId?: Id; title?: string }
  ContactChat: { threadId: Id; peerUserId?: Id; peerName?: string }
  BrontaDiscovery: undefined
  AdminNativeImport: undefined
  AdminRidUrud: undefined
  OfferComments: { offerId: Id; offerTitle: string }
  OpenHouseHub: undefined
  OpenHouseCreate: undefined
  /** `visit`: what a guest had chosen before the sign-in. */
  OpenHouseEvent: { eventId: Id; offerId?: Id; visit?: { slotId: number; guestCount: number; note: string } }
  AuctionHub: undefined
  AuctionCreate: undefined
  /** `bid`: what a guest had typed before the sign-in. */
  AuctionEvent: { eventId: Id; offerId?: Id; bid?: string }
}

/** The tab bar overlays the bottom of every tab's page. `useTabBarSize` returns its height on this phone. */
export const TAB_BAR_BASE_HEIGHT = 95

export type RootRoute = keyof RootStackParamList
type MainTabRoute = keyof MainTabParamList

/** Props of a page in the root stack. */
export type RootScreenProps<Route extends RootRoute> = NativeStackScreenProps<RootStackParamList, Route>

/** Props of a tab's page, which can open the other tabs and every page of the root stack. */
export type TabScreenProps<Route extends MainTabRoute> = CompositeScreenProps<
  BottomTabScreenProps<MainTabParamList, Route>,
  RootScreenProps<'MainTabs'>
>

declare global {
  // `useNavigation` reads the routes of the app from this namespace.
  // eslint-disable-next-line @typescript-eslint/no-namespace
  namespace ReactNavigation {
    // eslint-disable-next-line @typescript-eslint/no-empty-object-type
    interface RootParamList extends RootStackParamList {}
  }
}

/** The one navigation container, for code outside a screen. */
export const navigationRef = createNavigationContainerRef<RootStackParamList>()

type NavigateArgs<Route extends RootRoute> = undefined extends RootStackParamList[Route]
  ? [params?: RootStackParamList[Route]]
  : [params: RootStackParamList[Route]]

let waitingCall: (() => void) | null = null

/** Before the container is ready, only the last call is kept; it runs then. */
export function navigate<Route extends RootRoute>(route: Route, ...[params]: NavigateArgs<Route>) {
  waitingCall = () => navigationRef.dispatch(CommonActions.navigate(route, params))
  flushNavigation()
}

/** Runs the call that has waited for the container. */
export function flushNavigation() {
  if (!navigationRef.isReady()) return
  const call = waitingCall
  waitingCall = null
  call?.()
}

/** For a page that guests can't use: it opens again after the sign-in. */
export const openSignIn = ({ name, params }: Page, authIntent: 'login' | 'register' = 'login') =>
  navigate('MainTabs', { screen: 'Profil', params: { authIntent, wantedPage: { name, params, tab: openTab() } } })

function openTab(): MainTabRoute | undefined {
  const tabs = navigationRef.getRootState()?.routes.find(({ name }) => name === 'MainTabs')?.state
  return tabs?.routes[tabs.index ?? 0]?.name as MainTabRoute | undefined
}

const pagesAboutSomebody: string[] = ['OfferDetail', 'DealroomChat', 'ContactChat']

/** For use after blocking a user: a listing of that user may be open below the chat, and another chat below that. */
export function leavePagesAboutSomebody() {
  const routes = navigationRef.getRootState()?.routes ?? []
  const kept = routes.findLastIndex(({ name }) => !pagesAboutSomebody.includes(name)) + 1
  navigationRef.dispatch(StackActions.pop(routes.length - kept))
}

/**
 * The `UNSTABLE_router` of every stack: `navigate` goes back to an open page of the route. By default, React Navigation
 * pushes a second page, and a second set of tabs would double their polling.
 */
export const reuseOpenPages = <State extends NavigationState, Action extends NavigationAction>(
  router: Router<State, Action>,
): Partial<Router<State, Action>> => ({
  getStateForAction: (state, action, options) => {
    const isNavigate = action.type === 'NAVIGATE'
    const reusing = isNavigate ? { ...action, payload: { ...action.payload, pop: true } } : action
    return router.getStateForAction(state, reusing, options)
  },
})
