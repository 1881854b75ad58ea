import { deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store'

import { succeeds } from '../succeeds'
import { type SecureStorage } from './types'

export type * from './types'

export const secureStorage: SecureStorage = {
  get: key => getItemAsync(key).catch(() => null),
  isMissing: key =>
    getItemAsync(key).then(
      value => value === null,
      () => false,
    ),
  set: (key, value) => succeeds(setItemAsync(key, value)),
  remove: key => succeeds(deleteItemAsync(key)),
  onChangedElsewhere: () => () => {},
}
