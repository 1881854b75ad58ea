import AsyncStorage from '@react-native-async-storage/async-storage'

import { succeeds } from '../succeeds'
import { type Storage } from './types'

export type * from './types'

const read = <Value>(reading: Promise<Value>, otherwise: Value) => reading.catch(() => otherwise)

export const storage: Storage = {
  get: key => read(AsyncStorage.getItem(key), null),
  set: (key, value) => succeeds(AsyncStorage.setItem(key, value)),
  remove: key => succeeds(AsyncStorage.removeItem(key)),
  getMany: keys =>
    read(
      AsyncStorage.multiGet(keys).then(pairs => {
        const values = new Map(pairs)
        return keys.map(key => values.get(key) ?? null)
      }),
      keys.map(() => null),
    ),
  setMany: values => succeeds(AsyncStorage.multiSet(Object.entries(values))),
  removeMany: keys => succeeds(AsyncStorage.multiRemove([...keys])),
}
