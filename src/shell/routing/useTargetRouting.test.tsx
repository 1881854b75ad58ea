/*
 * Runs the routing hook in a real navigation container with empty pages and compares the stack of
 * open pages after each step. Taps and links come from the platform fakes, and fake timers move
 * the clock that the router uses to recognize repeats. `App` can hold back the splash or the whole
 * container, which shows what happens to targets that arrive too early.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import { NavigationContainer } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { act, render } from '@testing-library/react-native'

import { showDialog } from '@/core/dialog'
import {
  type MainTabParamList,
  navigate,
  navigationRef,
  reuseOpenPages,
  type RootStackParamList,
} from '@/core/navigation'
import { fakeLinks } from '@/platform/links/fake'
import { fakeNotifications } from '@/platform/notifications/fake'

import { useTargetRouting } from '.'

const Stack = createNativeStackNavigator<RootStackParamList>()
const Tab = createBottomTabNavigator<MainTabParamList>()
const Page = () => null

/**
 * Radar is not the first tab, so it is only in front if a tap has switched to it.
 */
const MainTabs = () => (
  <Tab.Navigator>
    <Tab.Screen name="Profil" component={Page} />
    <Tab.Screen name="Radar" component={Page} />
  </Tab.Navigator>
)

/**
 * With `isLoaded` false, the hook already runs but there is no container, so the navigation isn't
 * ready.
 */
function App({ splashDone = true, isLoaded = true }) {
  const handleReady = useTargetRouting({ splashDone })
  if (!isLoaded) return null
  return (
    <NavigationContainer ref={navigationRef} onReady={handleReady}>
      <Stack.Navigator UNSTABLE_router={reuseOpenPages}>
        <Stack.Screen name="MainTabs" component={MainTabs} />
        <Stack.Screen name="OfferDetail" component={Page} />
        <Stack.Screen name="AuctionEvent" component={Page} />
      </Stack.Navigator>
    </NavigationContainer>
  )
}

/**
 * Lets waiting promises finish, such as the hook's reading of the last tap and the initial link.
 */
const settle = () => act(async () => {})
/**
 * Also moves `Date.now()`, which the router compares.
 */
const pass = (ms: number) => act(() => void jest.advanceTimersByTime(ms))

/** Returns the open pages from bottom to top, each with its id. */
const pages = () =>
  navigationRef.getRootState()?.routes.map(({ name, params }) => {
    // A page without any of these params is listed by its name alone: 'MainTabs' at the start,
    // 'MainTabs Radar' once a tap has chosen the tab.
    const { id, eventId, screen } = (params ?? {}) as { id?: number; eventId?: number; screen?: string }
    return [name, id ?? eventId ?? screen].filter(Boolean).join(' ')
  })

const tapListing = (offerId: number, identifier: string, action?: string) =>
  act(() => fakeNotifications.tap({ identifier, data: { offerId } }, action))

beforeEach(() => jest.useFakeTimers())

test('handles repeated taps on the same notification or button only once in ten minutes', async () => {
  // Tapped before the hook exists, like a notification that launches the app.
  fakeNotifications.tap({ identifier: 'launch', data: { offerId: 1 } })
  render(<App />)
  await settle()
  expect(pages()).toEqual(['MainTabs', 'OfferDetail 1'])

  // Longer than the 1800 ms in which the same target is ignored. So it is the notification's own
  // key that stops the next tap, and the 'show' button, which has another key, opens the page
  // again.
  pass(5000)
  tapListing(1, 'launch')
  expect(pages()).toHaveLength(2)
  tapListing(1, 'launch', 'show')
  expect(pages()).toEqual(['MainTabs', 'OfferDetail 1', 'OfferDetail 1'])
  // The first tap is now 605 seconds old, more than the 600 that count as a repeat.
  pass(600_000)
  tapListing(1, 'launch')
  expect(pages()).toHaveLength(4)
})

test('opens a page only once for two notifications about it that are tapped in quick succession', async () => {
  render(<App />)
  await settle()
  tapListing(1, 'a')
  // The identifiers differ, so only the time since the page was opened can stop this tap: 1799 is
  // less than 1800.
  pass(1799)
  tapListing(1, 'b')
  expect(pages()).toEqual(['MainTabs', 'OfferDetail 1'])
  // At exactly 1800 ms the page opens again. The ignored tap didn't restart the time, or this one
  // would come only 1 ms after it.
  pass(1)
  tapListing(1, 'c')
  expect(pages()).toEqual(['MainTabs', 'OfferDetail 1', 'OfferDetail 1'])
})

test('a tapped notification dismisses open dialogs, with their cancel button if they need an answer', async () => {
  render(<App />)
  await settle()
  const stay = { text: 'Zostań', style: 'cancel' } as const
  const buttons = [{ text: 'Wyjdź' }, stay]
  const free = showDialog({ title: 'Wysłać?', buttons, canDismiss: true })
  const strict = showDialog({ title: 'Niezapisane zmiany', buttons })
  // Two different listings, so the second tap isn't taken for a repeat and dialogs are dismissed
  // twice.
  tapListing(1, 'a')
  tapListing(2, 'b')
  await expect(Promise.all([free, strict])).resolves.toEqual([null, stay])
})

test('reuses the open page of tabs and auctions', async () => {
  render(<App />)
  await settle()
  act(() => fakeNotifications.tap({ data: { type: 'AUCTION_WON', eventId: 4 } }))
  tapListing(1, 'a')
  act(() => fakeNotifications.tap({ data: { type: 'AUCTION_WON', eventId: 5 } }))
  // The second auction takes over the page of the first one, and the listing above it is closed.
  expect(pages()).toEqual(['MainTabs', 'AuctionEvent 5'])
  act(() => fakeNotifications.tap({ data: { type: 'radar_match' } }))
  expect(pages()).toEqual(['MainTabs Radar'])
  expect(navigationRef.getCurrentRoute()).toMatchObject({ name: 'Radar', params: { radarFocus: 'matches' } })
})

test('opens the pages of the last navigate call and the last tap once the navigation is ready', async () => {
  const { rerender } = render(<App isLoaded={false} />)
  act(() => navigate('AuctionEvent', { eventId: 1 }))
  act(() => navigate('AuctionEvent', { eventId: 2 }))
  tapListing(1, 'a')
  tapListing(2, 'b')
  rerender(<App />)
  await settle()
  // Only the latest of each kind waits, so event 1 and listing 1 are dropped. The listing ends up
  // on top because the waiting `navigate` call is carried out before the waiting tap.
  expect(pages()).toEqual(['MainTabs', 'AuctionEvent 2', 'OfferDetail 2'])
})

test('links wait for the end of the splash', async () => {
  fakeLinks.initialUrl = 'brontavi://o/1'
  const { rerender } = render(<App splashDone={false} />)
  await settle()
  // Replaces the initial link, as only one link is kept during the splash. Listing 1 therefore
  // never opens.
  act(() => fakeLinks.receive('brontavi://o/2'))
  expect(pages()).toEqual(['MainTabs'])
  rerender(<App />)
  expect(pages()).toEqual(['MainTabs', 'OfferDetail 2'])
  act(() => fakeLinks.receive('brontavi://o/3'))
  // Leads nowhere, since incoming links open only listings.
  act(() => fakeLinks.receive('brontavi://dealroom/7'))
  expect(pages()).toEqual(['MainTabs', 'OfferDetail 2', 'OfferDetail 3'])
})
