/*
 * Renders sheets in a real `OverlayHost` and checks which layer can be seen, read and closed, from
 * a single sheet up to sheets on navigator pages. Closing is tested by rerendering with other
 * props, because a sheet only reports the wish to close. Most checks depend on two facts: text
 * queries skip hidden elements unless told otherwise, and a closed layer leaves the store only
 * after 300 ms of fake time.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import { NavigationContainer, useRoute } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { useState } from 'react'
import { FullWindowOverlay } from 'react-native-screens'

import { showDialog } from '@/core/dialog'
import { type MainTabParamList, navigate, navigationRef, type RootStackParamList } from '@/core/navigation'
import { useServiceQuery } from '@/core/query'
import { fakeBackAction } from '@/platform/backAction/fake'

import { TextField } from '../inputs/TextField'
import { Text } from '../Text'
import { IsAboveModals } from './Layer'
import { OverlayHost } from './OverlayHost'
import { createPageContext } from './pageContext'
import { Sheet } from './Sheet'

// The store removes closed layers with `setTimeout`, so the tests have to control the clock.
beforeEach(() => jest.useFakeTimers())

/** A page with two sheets; the second one opens over the first. */
function show(open: string[], offer: string | null = 'Mieszkanie') {
  // It only records which sheet asked to close. No state changes, so a sheet stays open until
  // `update` leaves out its name.
  const closed = jest.fn()
  const page = (names: string[], title: string | null) => (
    <OverlayHost>
      <Text>The page</Text>
      <Sheet isOpen={names.includes('first')} onClose={() => closed('first')} title="First">
        {title && <Text>{title}</Text>}
      </Sheet>
      <Sheet isOpen={names.includes('second')} onClose={() => closed('second')} closeLabel="Zamknij wybór">
        <Text>Second</Text>
      </Sheet>
    </OverlayHost>
  )
  const view = render(page(open, offer))
  return { closed, update: (names: string[], title: string | null) => view.rerender(page(names, title)) }
}

test('close button and back action only call onClose; the sheet stays until isOpen is false', () => {
  const { closed } = show(['first'])
  expect(screen.queryByText('The page')).toBeNull()
  fireEvent.press(screen.getByRole('button', { name: 'Zamknij' }))
  act(() => void fakeBackAction.press())
  // One entry comes from the button and one from the back action. Both reach the same `onClose`,
  // and the sheet is still there for the second.
  expect(closed.mock.calls).toEqual([['first'], ['first']])
  expect(screen.getByText('Mieszkanie')).toBeOnTheScreen()
})

test('keeps its content during the closing animation, while the page is usable at once', () => {
  const { update } = show(['first'])
  // The sheet closes and loses its text in the same render. `Layer` passes on no new children once
  // `isOpen` is false, so the store still holds the old content.
  update([], null)
  expect(screen.getByText('The page')).toBeOnTheScreen()
  expect(screen.queryByText('Mieszkanie')).toBeNull()
  expect(screen.getByText('Mieszkanie', { includeHiddenElements: true })).toBeOnTheScreen()
  // 300 is `LAYER_MOTION_MS`: the timer set by `hideLayer` fires now and removes the entry.
  act(() => jest.advanceTimersByTime(300))
  expect(screen.queryByText('Mieszkanie', { includeHiddenElements: true })).toBeNull()
  // With nothing open, the back action is left to the page.
  expect(fakeBackAction.press()).toBe(false)
})

test('stays open and usable if reopened during the closing animation', () => {
  const { update } = show(['first'])
  update([], null)
  // Only the touch blocker of a closing layer has this test ID; the one for opening has none.
  expect(screen.getByTestId('shield')).toBeOnTheScreen()
  update(['first'], 'Dom')
  expect(screen.queryByTestId('shield')).toBeNull()
  // This passes the 300 ms at which the first closing would remove its layer. That timer looks for
  // the exact entry it closed, and reopening has replaced it, so nothing is removed.
  act(() => jest.advanceTimersByTime(1000))
  expect(screen.getByText('Dom')).toBeOnTheScreen()
})

test('only the top layer is accessible and gets the back action', () => {
  const { closed, update } = show(['first'])
  // The second sheet is added to the end of the store's list, which makes it the top layer.
  update(['first', 'second'], 'Mieszkanie')
  expect(screen.queryByText('Mieszkanie')).toBeNull()
  fireEvent.press(screen.getByRole('button', { name: 'Zamknij wybór' }))
  expect(closed.mock.calls).toEqual([['second']])

  act(() => void showDialog({ title: 'Na pewno?' }))
  expect(screen.queryByText('Second')).toBeNull()
  // The dialog is on top and takes the back action, although it cannot be dismissed. The count
  // stays at 1, so the sheet below did not get it.
  act(() => void fakeBackAction.press())
  expect(closed).toHaveBeenCalledTimes(1)
  fireEvent.press(screen.getByRole('button', { name: 'OK' }))
  expect(screen.getByText('Second')).toBeOnTheScreen()
})

test('uses FullWindowOverlay, which covers system sheets, only if a layer must be above modal pages', () => {
  const Photos = () => <Text>Photos</Text>
  const sheets = (isModal: boolean) => (
    <OverlayHost>
      <IsAboveModals value={isModal}>
        <Sheet isOpen onClose={jest.fn()}>
          <Sheet isOpen onClose={jest.fn()}>
            <Photos />
          </Sheet>
        </Sheet>
      </IsAboveModals>
    </OverlayHost>
  )
  // Without an overlay the optional chain gives `undefined`, and the comparison is false.
  const isAboveAll = () => screen.UNSAFE_queryByType(FullWindowOverlay)?.findAllByType(Photos).length === 1
  // The inner sheet is drawn by the host, outside the provider in this tree. If `Layer` did not
  // pass the value on, the default `true` would move `Photos` into the overlay.
  render(sheets(false))
  expect(screen.getByText('Photos')).toBeOnTheScreen()
  expect(isAboveAll()).toBeFalsy()
  // Unmounting the host empties the global stores, so no sheet from the first render is left for
  // the second.
  screen.unmount()
  render(sheets(true))
  expect(isAboveAll()).toBe(true)
})

test('passes page contexts on to nested sheets, and updates them', () => {
  const [Shared, useShared] = createPageContext<{ city: string }>('the page')
  const City = () => <Text>{useShared().city}</Text>
  const page = (city: string) => (
    <OverlayHost>
      <Shared value={{ city }}>
        <Sheet isOpen onClose={jest.fn()}>
          <Sheet isOpen onClose={jest.fn()}>
            <City />
          </Sheet>
        </Sheet>
      </Shared>
    </OverlayHost>
  )
  const { rerender } = render(page('Hel'))
  // The host draws the sheets outside `Shared`, so the new city arrives only if the entries of
  // both sheets are updated.
  rerender(page('Sopot'))
  expect(screen.getByText('Sopot')).toBeOnTheScreen()
})

describe('a sheet of a page', () => {
  const Stack = createNativeStackNavigator<RootStackParamList>()
  const Tab = createBottomTabNavigator<MainTabParamList>()
  const onBack = jest.fn()
  const poll = jest.fn(async () => ({ ok: true, value: 1 }) as const)

  // The typed text lives only in this component's state, so it survives only while the component
  // stays mounted. The label contains the route name, which shows that the route reaches the
  // sheet's content.
  function Question() {
    const [text, setText] = useState('')
    useServiceQuery({ key: ['sheet'], load: poll, refetchInterval: 1000 })
    return <TextField label={`Question on ${useRoute().name}`} value={text} onChangeText={setText} />
  }

  const Map = () => (
    <Sheet isOpen onClose={onBack} title="Ask">
      <Question />
    </Sheet>
  )
  const Tabs = () => (
    <Tab.Navigator>
      <Tab.Screen name="Radar" component={Map} />
      <Tab.Screen name="Profil">{() => <Text>The profile</Text>}</Tab.Screen>
    </Tab.Navigator>
  )

  // 1500 ms covers the 300 ms animation and at least one polling interval of 1000 ms. The async
  // variant also lets promises settle between timers.
  const settle = () => act(() => jest.advanceTimersByTimeAsync(1500))
  const question = () => screen.queryByLabelText('Question on Radar')

  test.each<[string, page: string, open: () => void]>([
    ['another page', 'The listing', () => navigate('OfferDetail', { id: 1 })],
    ['another tab', 'The profile', () => navigate('MainTabs', { screen: 'Profil' })],
  ])('is hidden while %s is open, and keeps what was typed', async (_what, page, open) => {
    render(
      <NavigationContainer ref={navigationRef}>
        <OverlayHost>
          <Stack.Navigator>
            <Stack.Screen name="MainTabs" component={Tabs} />
            <Stack.Screen name="OfferDetail">{() => <Text>The listing</Text>}</Stack.Screen>
          </Stack.Navigator>
        </OverlayHost>
      </NavigationContainer>,
    )
    await settle()
    fireEvent.changeText(question()!, 'Is it warm?')

    act(open)
    await settle()
    expect(question()).toBeNull()
    expect(screen.getByText(page)).toBeOnTheScreen()
    // The closing time is over, so nothing blocks touches on the new page, even though the hidden
    // sheet is still in the store.
    expect(screen.queryByTestId('shield')).toBeNull()
    // Calls made before or during the change of page don't count. The next 1500 ms would contain a
    // refetch if the hidden sheet still polled.
    poll.mockClear()
    await settle()
    expect(poll).not.toHaveBeenCalled()
    // A hidden layer is not open, so the host finds no top layer to give the back action to.
    act(() => void fakeBackAction.press())
    expect(onBack).not.toHaveBeenCalled()

    act(() => navigationRef.goBack())
    await settle()
    // The same field is back with its text, so the sheet was hidden and not mounted anew.
    expect(question()).toHaveProp('value', 'Is it warm?')
    expect(screen.queryByText(page)).toBeNull()
    // The mock was cleared while the sheet was hidden, so this call shows that polling has
    // resumed.
    expect(poll).toHaveBeenCalled()
  })
})
