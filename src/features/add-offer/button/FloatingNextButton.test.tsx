import { NavigationContainer } from '@react-navigation/native'
import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { StyleSheet, type ViewStyle } from 'react-native'
import { type ReactTestInstance } from 'react-test-renderer'

import { useCurrentDialog } from '@/core/dialog'
import { navigationRef } from '@/core/navigation'
import { useOpenHouseLiveStore } from '@/features/events'
import { colorSchemeStandIn } from '@/platform/colorScheme/standIn'
import { hapticsStandIn } from '@/platform/haptics/standIn'
import { ThemeProvider } from '@/ui'

import { RootStack } from '@/app/RootStack'
import * as wizard from '../wizard'

jest.mock('@/app/tabs/tabPages')
jest.mock('../wizard', () => ({ ...jest.requireActual<typeof wizard>('../wizard'), isStepValid: jest.fn(() => true) }))

const { useOfferStore } = wizard

let dialogTitle: string | undefined
const DialogProbe = () => {
  dialogTitle = useCurrentDialog()?.title
  return null
}

const wait = (ms: number) => act(async () => void jest.advanceTimersByTime(ms))

/** Offsets are from the centre of the button. */
const touch = async (event: 'Grant' | 'Move' | 'Release', pageX = 0, pageY = 0) => {
  fireEvent(screen.getByLabelText(/^(Dodaj ofertę|Dalej)$/), `responder${event}`, { nativeEvent: { pageX, pageY } })
  await wait(0)
}
const tap = async () => {
  await touch('Grant')
  await touch('Release')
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
  useOfferStore.setState(useOfferStore.getInitialState())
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
  act(() => useOfferStore.setState({ needsFreshAddOfferEntry: true, navigationGate: () => false }))
  await tap()
  expect(openPage()).toEqual(['Step1'])
  expect(useOfferStore.getState()).toMatchObject({ needsFreshAddOfferEntry: false, navigationGate: null })
})

test('stays on a step that is incomplete or that the wizard does not let go', async () => {
  await tap()
  jest.mocked(wizard.isStepValid).mockReturnValue(false)
  act(() => useOfferStore.setState({ draft: {} }))
  await tap()
  expect(dialogTitle).toBe('Brakuje danych')
  expect(openPage()).toEqual(['Step1'])
  expect(buttonColor()).toBe('#e5e5e5')
  colorSchemeStandIn.change('dark')
  expect(buttonColor()).toBe('#222')

  jest.mocked(wizard.isStepValid).mockReturnValue(true)
  const gate = jest.fn(() => false)
  act(() => useOfferStore.setState({ draft: {}, navigationGate: gate }))
  await tap()
  expect(gate).toHaveBeenCalledWith(2)
  expect(openPage()).toEqual(['Step1'])
})

test('a long press opens the menu, and the finger chooses', async () => {
  await touch('Grant')
  await wait(699)
  expect(screen.queryByText('Live')).toBeNull()
  await wait(1)
  expect(screen.getByText('Live')).toBeTruthy()
  await touch('Move', -90, 5)
  await touch('Move', 0, -100)
  await touch('Release', 0, -100)
  expect(useOpenHouseLiveStore.getState().panelOpen).toBe(true)
  expect(hapticsStandIn.felt).toEqual(['heavy', 'selection', 'selection', 'success'])
  await wait(100)
  expect(screen.queryByText('Live')).toBeNull()

  await touch('Grant')
  await wait(700)
  await touch('Release', 20)
  expect(openPage()).toEqual(['Radar'])

  await touch('Grant')
  await wait(700)
  await touch('Release', -90)
  expect(openPage()).toEqual(['BrontaDiscovery'])
})
