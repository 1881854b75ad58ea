import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { type AppLocale } from '@/core/i18n'

import { formatLiveDistanceKm } from './formatters'
import { ScrollingNewsLine } from './ScrollingNewsLine'

test.each<[number, AppLocale, string]>([
  [0.04, 'pl', '0,1 km'],
  [0.96, 'pl', '1 km'],
  [5.26, 'pl', '5,3 km'],
  [5.26, 'en', '5.3 km'],
  [9.97, 'ru', '10 km'],
  [12.6, 'pl', '13 km'],
  [1234, 'en', '1,234 km'],
])('formats %d km in the language %s as "%s"', (km, language, text) => {
  const north = { lat: 50 + km / 111.195, lng: 20 }
  expect(formatLiveDistanceKm({ lat: 50, lng: 20 }, north, language)).toBe(text)
})

test('ScrollingNewsLine calls onPassComplete once per pass, and restarts with a new text', () => {
  jest.useFakeTimers()
  const end = jest.fn()
  const line = (text: string) => <ScrollingNewsLine text={text} repeat="once" onPassComplete={end} />
  const layOut = (text: string, width: number) =>
    fireEvent(screen.getByText(text), 'layout', { nativeEvent: { layout: { width } } })
  const { rerender } = render(line('Nowa oferta'))
  fireEvent(screen.root, 'layout', { nativeEvent: { layout: { width: 300 } } })
  layOut('Nowa oferta', 100)
  act(() => void jest.advanceTimersByTime(5000))
  rerender(line('Tańsza oferta'))
  layOut('Tańsza oferta', 900)
  // 1200 points at 48 a second.
  act(() => void jest.advanceTimersByTime(24_900))
  expect(end).not.toHaveBeenCalled()
  act(() => void jest.advanceTimersByTime(60_000))
  expect(end).toHaveBeenCalledTimes(1)
})
