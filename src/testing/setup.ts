import 'react-native-gesture-handler/jestSetup'

import { configure } from '@testing-library/react-native'

import './nativeMocks'
import { resetFakes } from './fakes'

// The mock runs animations by timers, so that tests with fake timers control them.
jest.mock('react-native-worklets', () => jest.requireActual<object>('react-native-worklets/src/mock'))

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual<{ default: object }>('react-native-safe-area-context/jest/mock').default,
)

// On a busy machine, tests of whole screens take longer than the defaults of five seconds, and one for `waitFor`.
jest.setTimeout(20_000)
configure({ asyncUtilTimeout: 10_000 })

beforeEach(resetFakes)
