import { storage } from '@/platform/storage'

import { parseJson } from '../values'

/**
 * A record that the device stores as JSON. `read` must accept anything, and null if nothing is stored. Changes run one
 * after the other, because each reads and writes the whole record; false if it couldn't be stored.
 */
export function savedRecord<Value>(key: string, read: (stored: unknown) => Value) {
  let lastChange: Promise<unknown> = Promise.resolve()
  const load = async (): Promise<Value> => read(parseJson(await storage.get(key)))
  return {
    get: () => lastChange.then(load),
    change: (how: (value: Value) => Value): Promise<boolean> => {
      const done = lastChange.then(async () => storage.set(key, JSON.stringify(how(await load()))))
      // A failed change doesn't block the next ones. Its caller gets the error.
      lastChange = done.catch(() => {})
      return done
    },
  }
}
