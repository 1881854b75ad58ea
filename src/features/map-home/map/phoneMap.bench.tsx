import { render } from '@testing-library/react-native'

import { isOnMap, readListings } from '@/domain/listing'
import { DEFAULT_EUR_PLN_RATE } from '@/domain/money'
import { MapView } from '@/platform/map/MapView.native'
import { bestOfRounds, printBench } from '@/testing/bench'
import { makeSampleOffer } from '@/testing/fixtures'

import { buildMapLayer, createMarkerFactory } from './offerMapLayer'

// The JavaScript engine of phones has no JIT compiler.
const { setFlagsFromString } = jest.requireActual<{ setFlagsFromString: (flag: string) => void }>('node:v8')
for (const compiler of ['opt', 'maglev', 'sparkplug']) setFlagsFromString(`--no-${compiler}`)

// Native components of the map.
jest.mock('react-native-maps', () => ({ __esModule: true, default: 'Map', Marker: 'Marker', Circle: 'Circle' }))

const region = { latitude: 52.2, longitude: 21, latitudeDelta: 0.09, longitudeDelta: 0.04 }

test('figures', () => {
  const listings = readListings(Array.from({ length: 10_000 }, (_, index) => makeSampleOffer(index + 1)))
  const onMap = listings.filter(isOnMap)
  const draw = () => {
    const layer = buildMapLayer(onMap, 0, createMarkerFactory({ preference: 'PLN', rate: DEFAULT_EUR_PLN_RATE }))
    render(<MapView initialView={region} accessibilityLabel="Mapa" {...layer} />).unmount()
  }
  printBench({
    name: "a phone's map with 10,000 listings: the script of its first drawing",
    run: () => ({ ms: bestOfRounds(draw), yardstick: 'most it should be', yardstickMs: 100 }),
  })
})
