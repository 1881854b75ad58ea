import 'react-native-gesture-handler/jestSetup'

import './nativeMocks'
import { resetFakes } from './fakes'

// The mock runs animations by timers, so that tests with fake timers control them.
jest.mock('react-native-worklets', () => jest.requireActual<object>('react-native-worklets/src/mock'))

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual<{ default: object }>('react-native-safe-area-context/jest/mock').default,
)

// On a busy machine, a test of a whole screen takes longer than Jest's default of five seconds.
jest.setTimeout(20_000)

beforeEach(resetFakes)
