import { NavigationContainer } from '@react-navigation/native'
import { act, render, screen } from '@testing-library/react-native'
import { StyleSheet, type ViewStyle } from 'react-native'
import { type PanGesture } from 'react-native-gesture-handler'
import { getByGestureTestId } from 'react-native-gesture-handler/jest-utils'
import { type ReactTestInstance } from 'react-test-renderer'

import { dropDialogs, useCurrentDialog } from '@/core/dialog'
import { navigationRef } from '@/core/navigation'
import { useOpenHouseLiveStore } from '@/features/events'
import { fakeColorScheme } from '@/platform/colorScheme/fake'
import { fakeHaptics } from '@/platform/haptics/fake'
import { ThemeProvider } from '@/ui'

import { RootStack } from '@/shell/RootStack'
import { emptyDraft } from '../draft/draft'
import { sampleDraft } from '../draft/sampleDraft'
import { useOfferStore } from '../draft/store'
import { usePendingPhotos } from '../photos/pendingPhotos'

jest.mock('@/shell/tabs/tabPages')
jest.mock('../pages', () => {
  const steps = ['TypeStep', 'PlaceStep', 'ParametersStep', 'PriceStep', 'MediaStep', 'SummaryStep']
  return Object.fromEntries(steps.map(step => [step, () => null]))
})

let dialogTitle: string | undefined
let dialogText: string | undefined
const DialogProbe = () => {
  const dialog = useCurrentDialog()
  dialogTitle = dialog?.title
  dialogText = dialog?.text
  return null
}

const wait = (ms: number) => act(async () => void jest.advanceTimersByTime(ms))

/** Offsets are from the centre of the button. */
const touch = async (event: 'Begin' | 'Update' | 'Finalize', x = 0, y = 0) => {
  const { handlers } = getByGestureTestId('add-button') as PanGesture
  act(() => handlers[`on${event}`]?.({ x: 40 + x, y: 40 + y } as never, true))
  await wait(0)
}
const tapQuickly = async () => {
  // A button that has just appeared receives touches only from the next frame on.
  await wait(20)
  await touch('Begin')
  await touch('Finalize')
}
const tap = async () => {
  await tapQuickly()
  await wait(400)
}

const buttonColor = () => {
  const [button] = screen.getByLabelText('Dalej').children as ReactTestInstance[]
  return StyleSheet.flatten(button!.props.style as ViewStyle).backgroundColor
}

const openPage = () => {
  const { name, params } = navigationRef.getCurrentRoute() ?? {}
  return [name, params].filter(Boolean)
}

beforeEach(async () => {
  jest.useFakeTimers()
  dropDialogs()
  useOfferStore.setState({ ...useOfferStore.getInitialState(), draft: sampleDraft })
  render(
    <ThemeProvider>
      <NavigationContainer ref={navigationRef}>
        <RootStack />
        <DialogProbe />
      </NavigationContainer>
    </ThemeProvider>,
  )
  await wait(0)
})

test('opens the wizard, leads through its steps and resumes where the user left it', async () => {
  await tap()
  expect(openPage()).toEqual(['Step1'])
  await tap()
  await tap()
  expect(openPage()).toEqual(['Step3'])

  act(() => navigationRef.navigate('MainTabs', { screen: 'Radar' }))
  await tap()
  expect(openPage()).toEqual(['Step3'])
  await tap()
  await tap()
  await tap()
  expect(openPage()).toEqual(['Step6'])
  expect(screen.queryByLabelText('Dalej')).toBeNull()

  act(() => navigationRef.navigate('MainTabs', { screen: 'Radar' }))
  act(() => useOfferStore.getState().setNavigationGate(() => false))
  act(() => useOfferStore.getState().resetDraft())
  await tap()
  expect(openPage()).toEqual(['Step1'])
  expect(useOfferStore.getState()).toMatchObject({ needsFreshAddOfferEntry: false, navigationGate: null })
})

test('stays on a step that is incomplete or locked by the navigation gate', async () => {
  act(() => useOfferStore.setState({ draft: emptyDraft }))
  await tapQuickly()
  await tap()
  expect(dialogTitle).toBeUndefined()
  await tap()
  expect(dialogTitle).toBe('Brakuje danych')
  expect(openPage()).toEqual(['Step1'])
  expect(buttonColor()).toBe('#e5e5e5')
  fakeColorScheme.change('dark')
  expect(buttonColor()).toBe('#222')

  const gate = jest.fn(() => false)
  act(() => useOfferStore.setState({ draft: sampleDraft, navigationGate: gate }))
  await tap()
  expect(gate).toHaveBeenCalledWith(2)
  expect(openPage()).toEqual(['Step1'])
})

test('waits for pending photos before the next step, unless the user opens another page', async () => {
  const { images } = sampleDraft
  act(() => navigationRef.navigate('MainTabs', { screen: 'Dodaj', params: { screen: 'Step5' } }))
  for (const isElsewhere of [true, false]) {
    let arrive = () => {}
    const arriving = new Promise<void>(resolve => (arrive = resolve))
    act(() => useOfferStore.getState().updateDraft({ images: [] }))
    act(() => usePendingPhotos.setState({ arriving }))
    await tap()
    expect([dialogTitle, openPage()]).toEqual([undefined, ['Step5']])
    if (isElsewhere) act(() => navigationRef.navigate('MainTabs', { screen: 'Radar' }))
    act(() => useOfferStore.getState().updateDraft({ images }))
    act(arrive)
    await wait(0)
    expect(openPage()).toEqual([isElsewhere ? 'Radar' : 'Step6'])
    if (isElsewhere) await tap()
  }
})

test('names other missing data without waiting for pending photos', async () => {
  act(() => navigationRef.navigate('MainTabs', { screen: 'Dodaj', params: { screen: 'Step5' } }))
  act(() => useOfferStore.getState().updateDraft({ images: [], title: 'Dom' }))
  act(() => usePendingPhotos.setState({ arriving: new Promise(() => {}) }))
  await wait(400)
  await tap()
  expect(dialogText).toBe('Wpisz jeszcze 7 znaków.')
})

test("a long press opens the radial menu, where the finger's direction chooses an item", async () => {
  await touch('Begin')
  await wait(699)
  expect(screen.queryByText('Live')).toBeNull()
  await wait(1)
  expect(screen.getByText('Live')).toBeTruthy()
  await touch('Update', -90, 5)
  await touch('Update', 0, -100)
  await touch('Finalize')
  expect(useOpenHouseLiveStore.getState().panelOpen).toBe(true)
  expect(fakeHaptics.felt).toEqual(['heavy', 'selection', 'selection', 'success'])
  await wait(100)
  expect(screen.queryByText('Live')).toBeNull()

  await touch('Begin')
  await wait(700)
  await touch('Update', 20)
  await touch('Finalize')
  expect(openPage()).toEqual(['Radar'])

  // An item that is under the finger when the menu opens counts, too.
  await touch('Begin')
  await touch('Update', -90)
  await wait(700)
  await touch('Finalize')
  expect(openPage()).toEqual(['BrontaDiscovery'])
})
