import { act, fireEvent, screen } from '@testing-library/react-native'

import { fakeAppState } from '@/platform/appState/fake'
import { fakeLinks } from '@/platform/links/fake'
import { fakeNotifications } from '@/platform/notifications/fake'
import { renderScreen } from '@/testing/renderScreen'

import { PremiumScrubber } from './PremiumScrubber'
import { RadarStatus } from './RadarStatus'
import { shareOf, valueAt } from './useScrub'

test('a slider rounds to whole steps, and stays within its range', () => {
  const price = { min: 50_000, max: 5_000_000, step: 10_000 }
  expect([0, 0.5, 0.5011, 1].map(share => valueAt(share, price))).toEqual([50_000, 2_530_000, 2_530_000, 5_000_000])
  const area = { min: 10, max: 250, step: 1 }
  expect([0, 10, 130, 300].map(value => shareOf(value, area))).toEqual([0, 0, 0.5, 1])
})

test('a screen reader moves a slider by its haptic step, within its range', () => {
  const onChange = jest.fn()
  const range = { min: 10, max: 250, step: 1, hapticStep: 5 }
  const formatValue = (value: number) => `${value} m²`
  renderScreen(
    <PremiumScrubber
      label="Area"
      activeColor="red"
      value={12}
      {...range}
      formatValue={formatValue}
      onChange={onChange}
    />,
  )
  const slider = screen.getByRole('adjustable', { name: 'Area' })
  for (const actionName of ['increment', 'decrement']) {
    fireEvent(slider, 'accessibilityAction', { nativeEvent: { actionName } })
  }
  expect(onChange.mock.calls).toEqual([[17], [10]])
})

test('RadarStatus asks for the notification permission if it is undetermined', async () => {
  fakeNotifications.permission = 'undetermined'
  renderScreen(<RadarStatus />)
  await act(async () => {})
  fireEvent.press(screen.getByText('Radar uśpiony: Brak powiadomień'))
  await act(async () => {})
  expect(screen.getByText('Radar aktywny: Śledzę rynek')).toBeTruthy()
  expect(fakeLinks.timesSettingsOpened).toBe(0)
})

test('RadarStatus opens the settings if notifications are denied, and updates on return', async () => {
  fakeNotifications.permission = 'denied'
  renderScreen(<RadarStatus />)
  expect(screen.queryByText(/Radar/)).toBeNull()
  await act(async () => {})
  await act(async () => fireEvent.press(screen.getByText('Radar uśpiony: Brak powiadomień')))
  expect(fakeLinks.timesSettingsOpened).toBe(1)
  fakeNotifications.permission = 'granted'
  fakeAppState.change('active')
  await act(async () => {})
  expect(screen.getByText('Radar aktywny: Śledzę rynek')).toBeTruthy()
})
