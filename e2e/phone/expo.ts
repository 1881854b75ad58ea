/*
 * Builds the object through which Expo's packages reach native code. A module is made when the app
 * first asks for it, and only if the native source of the platform names it; the described members
 * give it values, and `others` makes up the rest on demand. Secrets, files and modules belong to
 * one call of `makeExpo`, so a new engine starts without them. The set of permissions is the
 * caller's.
 */
import { makeFetch } from './expoFetch'
import { EventEmitter, SharedObject } from './expoObjects'
import { type NativeSource, type Platform } from './nativeSource'
import { type NativeStubs } from './nativeStubs'
import { type Network, type Sending } from './network'

/** Permissions that the user grants. All others are refused for good. */
export type Allowed = Set<'photos'>
const refused = { status: 'denied', granted: false, canAskAgain: false }
const granted = { status: 'granted', granted: true, canAskAgain: true }
const refuse = async () => refused

const manifest = { name: 'Brontavi', slug: 'brontavi', version: '1.0.0' }

/** Expo's native modules, which all hang on one global object. */
export function makeExpo(
  platform: Platform,
  { makeModule }: NativeStubs,
  network: Network,
  native: NativeSource,
  allowed: Allowed,
) {
  const secrets = new Map<string, string>()
  const files = new Map<string, string>()
  // Looks into the set at each call, so a permission added while the app runs counts from the next
  // question on.
  const mayReadPhotos = async () => (allowed.has('photos') ? granted : refused)

  const fileSystem = {
    documentDirectory: 'file:///documents/',
    cacheDirectory: 'file:///cache/',
    // Keeps the body whatever the status, so the text of an error answer is stored too, and the
    // app has to look at `status`. Without any answer `send` rejects, and nothing is stored.
    downloadResumableStartAsync: async (url: string, uri: string, _id: string, options?: Sending) => {
      const { status, headers, body } = await network.send(url, { headers: options?.headers })
      files.set(uri, body.toString())
      return { status, headers, uri }
    },
    readAsStringAsync: async (uri: string) => files.get(uri),
    deleteAsync: async (uri: string) => void files.delete(uri),
  }

  /** Modules whose values the app needs. */
  const described: Record<string, object> = {
    ExpoFetchModule: makeFetch(network),
    ExponentFileSystem: fileSystem,
    FileSystem: fileSystem,
    ExponentConstants: { manifest: platform === 'ios' ? manifest : JSON.stringify(manifest) },
    ExpoDevice: { isDevice: true, modelName: 'Phone', osVersion: '18' },
    ExpoLocalization: {
      getLocales: () => [{ languageTag: 'pl-PL', languageCode: 'pl', regionCode: 'PL', textDirection: 'ltr' }],
      getCalendars: () => [{ timeZone: 'Europe/Warsaw' }],
    },
    ExpoSecureStore: {
      getValueWithKeyAsync: async (key: string) => secrets.get(key) ?? null,
      // Here the value comes before the key, but the map takes the key first.
      setValueWithKeyAsync: async (value: string, key: string) => void secrets.set(key, value),
      deleteValueWithKeyAsync: async (key: string) => void secrets.delete(key),
    },
    ExpoNotificationPermissionsModule: { getPermissionsAsync: refuse, requestPermissionsAsync: refuse },
    ExpoLocation: {
      getForegroundPermissionsAsync: refuse,
      requestForegroundPermissionsAsync: refuse,
      // Android's geocoder needs the location permission.
      geocodeAsync: async () => {
        if (platform === 'android') throw new Error('Not authorized to use location services')
        return [{ latitude: 50.06, longitude: 19.94 }]
      },
    },
    ExpoCalendar: { requestCalendarPermissionsAsync: refuse },
    ExponentImagePicker: {
      getMediaLibraryPermissionsAsync: mayReadPhotos,
      requestMediaLibraryPermissionsAsync: mayReadPhotos,
      launchImageLibraryAsync: async () => ({ assets: [{ uri: 'file:///cache/photo.jpg', fileSize: 600_000 }] }),
    },
    ExpoFontLoader: { getLoadedFonts: () => [] },
    ExpoImage: { loadAsync: async () => new SharedObject() },
    ExpoAsset: { downloadAsync: async (uri: string) => uri },
    ReactNativePasskeys: { isSupported: () => false },
  }

  /** All other members do nothing, and exist only if the native source code has them. */
  const others = (name: string) => {
    if (/^[A-Z]/.test(name)) return class extends NativeObject {}
    // Must come before the test for plain functions, whose pattern also matches
    // `AsyncFunction("name"`. Otherwise the app would get `undefined` where it expects a promise.
    if (native.isAsync(name)) return async () => undefined
    return native.isFunction(name) ? () => undefined : undefined
  }

  class NativeObject extends SharedObject {
    constructor() {
      super()
      // A constructor that returns an object makes `new` yield that object, so the app holds the
      // proxy. This goes for the classes made in `others` too, which gives their instances made-up
      // members as well.
      return makeModule(this, others) as this
    }
  }

  const modules = new Map<string, object>()
  const findModule = (name: string) => {
    // Comes first, so that even a described module is missing on a platform whose source doesn't
    // name it.
    if (!native.hasExpoModule(name)) return undefined
    // Described members are written through the proxy into its target, where they win over
    // `others`. Later calls return the same object, which keeps its listeners.
    const found = modules.get(name) ?? Object.assign(new NativeObject(), described[name])
    modules.set(name, found)
    return found
  }

  return {
    EventEmitter,
    SharedObject,
    NativeModule: SharedObject,
    SharedRef: SharedObject,
    modules: new Proxy({}, { get: (_, name) => findModule(String(name)) }),
    getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    uuidv4: () => crypto.randomUUID(),
  }
}
