import { succeeds } from '../succeeds'
import { type SecureStorage } from './types'

export type * from './types'

/** Browsers have no secure storage. The prefix at least separates secrets from other records. */
const PREFIX = 'secure:'
const apart = (key: string) => PREFIX + key

// `async`, because browsers that block `localStorage` throw on access.
const read = async (key: string) => localStorage.getItem(apart(key))
const write = async (key: string, value: string) => localStorage.setItem(apart(key), value)
const remove = async (key: string) => localStorage.removeItem(apart(key))

export const secureStorage: SecureStorage = {
  get: key => read(key).catch(() => null),
  isMissing: key =>
    read(key).then(
      value => value === null,
      () => false,
    ),
  set: (key, value) => succeeds(write(key, value)),
  remove: key => succeeds(remove(key)),
  onChangedElsewhere: listener => {
    const tell = ({ key }: StorageEvent) => {
      if (key?.startsWith(PREFIX)) listener(key.slice(PREFIX.length))
    }
    window.addEventListener('storage', tell)
    return () => window.removeEventListener('storage', tell)
  },
}
