/*
 * Runs the app's bundle in a new JavaScript context whose global object holds stubs for what React
 * Native, Expo, Reanimated and the old architecture's views expect from native code. The stubs
 * share one network, one screen and one set of permissions, and the caller gets the same
 * instances, so what a test changes there is what the app meets. The order counts: the globals
 * must be in place before the bundle runs, and the bundle must have registered its callable
 * modules before the app starts.
 */
import { readFileSync } from 'node:fs'
import { createContext, runInContext } from 'node:vm'

import { type Allowed, makeExpo } from './expo'
import { makeKeyboard } from './keyboard'
import { makeMotion } from './motion'
import { type Platform, readNativeSource } from './nativeSource'
import { createNativeStubs, makeNative } from './nativeStubs'
import { connect } from './network'
import { makeReactNative } from './reactNative'
import { makeRules } from './rules'
import { createScreen } from './screen'
import { makeTimers } from './timers'

/** Hermes has no other parts of `Intl`. */
const KNOWN_INTL = ['Collator', 'DateTimeFormat', 'NumberFormat', 'getCanonicalLocales']

type Emitter = { emit: (event: string, body: unknown) => void }
type Registry = { runApplication: (name: string, parameters: object) => void }

/** Runs the bundle in an empty JavaScript context, with stubs for everything native. */
export function startEngine(platform: Platform, bundle: string, service: string, addFault: (fault: unknown) => void) {
  const context = createContext({})
  const stubs = createNativeStubs(context)
  const native = readNativeSource(platform)
  const network = connect(service, addFault)
  const screen = createScreen(stubs)
  const motion = makeMotion()
  const timers = makeTimers()
  const allowed: Allowed = new Set()

  /** Modules of the app that native code calls. */
  const callable = new Map<string, () => unknown>()
  // Looks the emitter up at each call, since the bundle registers it only while it runs. An event
  // sent before that throws.
  const emit = (event: string, body: unknown) =>
    (callable.get('RCTDeviceEventEmitter')?.() as Emitter).emit(event, stubs.toApp(body))

  const findModule = makeReactNative(platform, stubs, network, native, screen, { emit, addFault })
  // A view is known if the native source has its own name or that name with `Manager` after it.
  // Both are asked for because `hasModule` matches whole words: `Foo` isn't found in `FooManager`.
  const findView = (name: string) =>
    native.hasModule(name) || native.hasModule(`${name}Manager`) ? { NativeProps: {}, Commands: {} } : undefined
  const byName = (find: (name: string) => unknown) => new Proxy({}, { get: (_, name) => find(String(name)) })
  const animations = (described: object) => makeNative(stubs.makeModule(described, () => () => makeNative({})))

  Object.assign(context, {
    global: context,
    self: context,
    ...timers.globals,
    atob,
    btoa,
    TextEncoder,
    HermesInternal: { getRuntimeProperties: () => ({}), hasPromise: () => true, hasToStringTag: () => true },
    nativePerformanceNow: () => performance.now(),
    nativeLoggingHook: () => {},
    nativeFabricUIManager: screen.renderer,
    nativeModuleProxy: byName(findModule),
    __turboModuleProxy: findModule,
    __nativeComponentRegistry__hasComponent: () => true,
    __workletsModuleProxy: animations(motion.worklets),
    __reanimatedModuleProxy: animations(motion.reanimated),
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: string, make: () => unknown) => callable.set(name, make),
    // Views of the old architecture are described by their native managers.
    RN$LegacyInterop_UIManager_getConstants: () => byName(findView),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: findView,
    expo: makeExpo(platform, stubs, network, native, allowed),
  })
  // The context has an `Intl` of its own, so deleting from it leaves that of Node.js as it was.
  // Its members aren't enumerable, hence `getOwnPropertyNames`.
  const intl = runInContext('Intl', context) as Record<string, unknown>
  for (const name of Object.getOwnPropertyNames(intl)) if (!KNOWN_INTL.includes(name)) delete intl[name]

  // An error at the top level of the bundle is thrown from here, with the bundle's path in its
  // stack.
  runInContext(readFileSync(bundle, 'utf8'), context, { filename: bundle })
  const registry = callable.get('AppRegistry')?.() as Registry
  registry.runApplication('main', { rootTag: 1, initialProps: {}, fabric: true })
  const keyboard = makeKeyboard(platform, screen, emit)
  const rules = makeRules(platform, screen, keyboard, addFault)
  return { platform, screen, keyboard, rules, motion, timers, network, emit, allowed }
}

export type Engine = ReturnType<typeof startEngine>
