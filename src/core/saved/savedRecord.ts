import { storage } from '@/platform/storage'

import { parseJson } from '../values'

/**
 * A record that the device keeps as JSON. `read` makes it whole again, whatever was stored; null for nothing. Changes
 * run one after the other, since each reads and writes the whole record; false when it couldn't be kept.
 */
export function savedRecord<Value>(key: string, read: (stored: unknown) => Value) {
  let lastChange: Promise<unknown> = Promise.resolve()
  const get = async (): Promise<Value> => read(parseJson(await storage.get(key)))
  return {
    get,
    change: (how: (value: Value) => Value): Promise<boolean> => {
      const done = lastChange.then(async () => storage.set(key, JSON.stringify(how(await get()))))
      // One that fails is its caller's affair: those after it have their turn all the same.
      lastChange = done.catch(() => {})
      return done
    },
  }
}
