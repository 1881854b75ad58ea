import 'react-native-gesture-handler/jestSetup'

import './nativeMocks'
import { resetFakes } from './fakes'

// Animations run by the clock, so tests with fake timers can follow them.
jest.mock('react-native-worklets', () => jest.requireActual<object>('react-native-worklets/src/mock'))

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual<{ default: object }>('react-native-safe-area-context/jest/mock').default,
)

// Where all cores are busy, a test of a whole screen takes longer than the usual five seconds.
jest.setTimeout(20_000)

beforeEach(resetFakes)
