/*
 * Tests the native map component against a mocked `react-native-maps`, whose map and markers are
 * plain views that keep their props. A test renders `MapView`, then plays the part of the native
 * map: it calls the handlers found in those props, or the handle in the ref, and checks what is
 * drawn or reported. The mocked flights move nothing, so the map arrives only when a test reports
 * a region itself.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { createRef, useImperativeHandle as mockHandle } from 'react'
import { Image, Platform, View as MockView } from 'react-native'

import { MapView } from './MapView.native'
import { type MapHandle, type MapMarker } from './types'

/**
 * The mock's factory runs before this list exists, as Jest moves it above the imports; that works
 * because the list is only read when a title is shown. It is never emptied, so no earlier test may
 * select a marker.
 */
const mockTitled: string[] = []

// Jest lets a factory use outer variables only if their names begin with `mock`.
jest.mock('react-native-maps', () => ({
  __esModule: true,
  default: ({ ref, ...props }: { ref: never }) => {
    mockHandle(ref, () => ({
      animateToRegion: () => {},
      animateCamera: () => {},
      // Differs from the centres of `warsaw` and `gdansk`, so a test can tell the camera's centre
      // from that of a reported region.
      getCamera: async () => ({ center: { latitude: 52.2, longitude: 21 } }),
    }))
    return <MockView {...props} testID="map" />
  },
  Marker: ({ ref, ...props }: { ref: never; title: string }) => {
    mockHandle(ref, () => ({ showCallout: () => mockTitled.push(props.title) }))
    return <MockView {...props} testID="marker" />
  },
  Circle: () => null,
}))

const region = (latitude: number, longitude: number) => ({
  latitude,
  longitude,
  latitudeDelta: 0.1,
  longitudeDelta: 0.1,
})
const warsaw = region(52.23, 21.01)
const gdansk = region(54.35, 18.65)

/**
 * `pin` and `bubble` share one point; `far` lies some two degrees further north, well outside a
 * region of 0.1 degrees.
 */
const markers: MapMarker[] = [
  { ...warsaw, id: 'pin', title: 'Warszawa', look: { kind: 'pin', color: '#0A84FF' } },
  { ...warsaw, id: 'bubble', title: 'Praga', look: { kind: 'bubble', text: '3', color: '#0A84FF' } },
  { ...gdansk, id: 'far', title: 'Gdańsk', look: { kind: 'pin', color: '#0A84FF' } },
]

const shown = () => screen.getAllByTestId('marker').map(({ props }) => props.title as string)
const watched = () => screen.getAllByTestId('marker').filter(({ props }) => props.tracksViewChanges as boolean)

test('draws only markers near the visible region and near the destination of a flight', () => {
  jest.useFakeTimers()
  const map = createRef<MapHandle>()
  render(<MapView ref={map} initialView={warsaw} accessibilityLabel="Mapa" markers={markers} />)
  expect(shown()).toEqual(['Warszawa', 'Praga'])
  act(() => map.current?.animateToRegion(gdansk, 500))
  expect(shown()).toEqual(['Warszawa', 'Praga', 'Gdańsk'])
  const rest = screen.getByTestId('map').props.onRegionChangeComplete as (...args: unknown[]) => void
  act(() => rest(gdansk, { isGesture: false }))
  expect(shown()).toEqual(['Gdańsk'])
})

test('draws only the top one of overlapping markers if there are too many', () => {
  // The two remainders repeat together after 200 markers, so 10 markers lie on each of 200 points.
  // Marker 7 shares its point with 207, 407 and so on, and only its `zIndex` puts it on top.
  const crowd = Array.from({ length: 2000 }, (_, index): MapMarker => {
    const place = { latitude: 52.2 + (index % 50) / 1000, longitude: 21 + (index % 40) / 4000 }
    return { ...place, id: String(index), title: String(index), look: markers[0]!.look, zIndex: index === 7 ? 3 : 2 }
  })
  render(<MapView initialView={warsaw} accessibilityLabel="Mapa" markers={crowd} />)
  expect(shown()).toContain('7')
  expect(shown().length).toBeLessThan(100)
})

test('tracks view changes only of markers drawn as views, and only until they are drawn', () => {
  jest.useFakeTimers()
  render(<MapView initialView={warsaw} accessibilityLabel="Mapa" markers={markers} />)
  expect(watched().map(({ props }) => props.title as string)).toEqual(['Praga'])
  // The timer shared by all markers fires 300 ms after the last one joined; then the bubble counts
  // as drawn.
  act(() => jest.advanceTimersByTime(300))
  expect(watched()).toEqual([])
})

test('renders the picture of a marker as a view on Apple Maps, which ignores its image', () => {
  const look = { kind: 'picture', source: 7 } as const
  render(<MapView initialView={warsaw} accessibilityLabel="Mapa" markers={[{ ...warsaw, id: 'home', look }]} />)
  expect(screen.getByTestId('marker').props.image).toBeUndefined()
  expect(screen.UNSAFE_getByType(Image).props.source).toBe(7)
})

test('moves the title from a pressed marker to the next selected one, until the map is pressed', () => {
  const choose = (chosen: string) => markers.map(marker => ({ ...marker, zIndex: marker.id === chosen ? 3 : 2 }))
  const props = { initialView: warsaw, accessibilityLabel: 'Mapa' }
  render(<MapView {...props} markers={choose('pin')} />)
  screen.rerender(<MapView {...props} markers={choose('bubble')} />)
  expect(mockTitled).toEqual([])

  const tell = (event: string) => fireEvent(screen.getByTestId('map'), event, { nativeEvent: { id: 'bubble' } })
  tell('markerSelect')
  screen.rerender(<MapView {...props} markers={choose('pin')} />)
  expect(mockTitled).toEqual(['Praga', 'Warszawa'])
  tell('markerDeselect')
  screen.rerender(<MapView {...props} markers={choose('bubble')} />)
  expect(mockTitled).toHaveLength(2)
})

test('opens a new map in the same place when the theme changes on Android', () => {
  jest.replaceProperty(Platform, 'OS', 'android')
  const props = { initialView: warsaw, accessibilityLabel: 'Mapa' }
  render(<MapView {...props} />)
  const first = screen.getByTestId('map')
  // Makes `gdansk` the last known area, which the new map has to prefer to `initialView`.
  act(() => (first.props.onRegionChangeComplete as (...args: unknown[]) => void)(gdansk, {}))
  screen.rerender(<MapView {...props} />)
  expect(screen.getByTestId('map')).toBe(first)
  screen.rerender(<MapView {...props} isDark />)
  expect(screen.getByTestId('map')).not.toBe(first)
  expect(screen.getByTestId('map')).toHaveProp('initialRegion', gdansk)
})

test('reports the centre of the view, not of the region, when a tilted map stops', async () => {
  const map = createRef<MapHandle>()
  const onRest = jest.fn()
  render(<MapView ref={map} initialView={warsaw} accessibilityLabel="Mapa" onRegionChangeComplete={onRest} />)
  act(() => map.current?.animateToCamera({ center: warsaw, pitch: 75, heading: 0, altitude: 150, zoom: 19 }, 500))
  // Read only after the flight has begun: an earlier handler would still take the map for untilted
  // and report the region unchanged.
  const rest = screen.getByTestId('map').props.onRegionChangeComplete as (...args: unknown[]) => void
  // The camera answers through a promise, so `act` has to be awaited before the report can be
  // checked.
  await act(async () => rest(gdansk, { isGesture: true }))
  expect(onRest.mock.calls).toEqual([[{ ...gdansk, latitude: 52.2, longitude: 21 }, true]])
})
