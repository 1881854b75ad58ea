import { type NativeSource, type Platform } from './nativeSource'
import { type NativeStubs } from './nativeStubs'
import { type Network } from './network'
import { makeNetworking } from './networking'
import { type Screen, size } from './screen'

type Callback = (...args: unknown[]) => void
type Exception = { message: string; stack: { methodName: string; lineNumber: number }[] }
type ToApp = { emit: (event: string, body: unknown) => void; addFault: (fault: string) => void }

/** Optional modules for measuring and development. React Native works without them. */
const leftOut = /^(Native(Performance|Intersection|Mutation|ViewTransition)|RedBox|LogBox|DevSettings|FrameRate)/

/** Native modules of React Native, and of packages that register with it. */
export function makeReactNative(
  platform: Platform,
  { makeModule }: NativeStubs,
  network: Network,
  native: NativeSource,
  { gestures, dom }: Screen,
  { emit, addFault }: ToApp,
) {
  const screen = { ...size, scale: 2.625, fontScale: 1 }
  const storage = new Map<string, string>()

  /** Modules whose values the app needs. */
  const described: Record<string, object> = {
    PlatformConstants: {
      getConstants: () => ({
        reactNativeVersion: { major: 0, minor: 86, patch: 0 },
        ...(platform === 'ios' ? { osVersion: '18.0', interfaceIdiom: 'phone' } : { Version: 35, uiMode: 'normal' }),
      }),
    },
    DeviceInfo: { getConstants: () => ({ Dimensions: { window: screen, screen }, isEdgeToEdge: true }) },
    SourceCode: { getConstants: () => ({ scriptURL: 'assets://index.bundle' }) },
    I18nManager: { getConstants: () => ({ isRTL: false, localeIdentifier: 'pl_PL' }) },
    StatusBarManager: { getConstants: () => ({ HEIGHT: 24 }) },
    Appearance: { getColorScheme: () => 'light' },
    AppState: {
      getConstants: () => ({ initialAppState: 'active' }),
      getCurrentAppState: (tell: Callback) => tell({ app_state: 'active' }),
    },
    LinkingManager: { getInitialURL: async () => null },
    IntentAndroid: { getInitialURL: async () => null },
    AccessibilityInfo: { isReduceMotionEnabled: (tell: Callback) => tell(false) },
    AccessibilityManager: { getCurrentReduceMotionState: (tell: Callback) => tell(false) },
    ExceptionsManager: {
      reportException: ({ message, stack }: Exception) =>
        addFault([message, ...stack.map(call => `    at ${call.methodName}:${call.lineNumber}`)].join('\n')),
    },
    Networking: makeNetworking(platform, network, emit),
    NativeMicrotasksCxx: { queueMicrotask },
    NativeDOMCxx: dom,
    NativeIdleCallbacksCxx: {
      requestIdleCallback: (work: Callback) => setTimeout(work, 1, { didTimeout: false, timeRemaining: () => 10 }),
    },
    NativeAnimatedModule: {
      startAnimatingNode: (_id: number, _node: number, _config: object, onEnd: Callback) =>
        void setTimeout(onEnd, 20, { finished: true }),
    },
    RNCSafeAreaContext: {
      getConstants: () => ({
        initialWindowMetrics: { insets: { top: 24, right: 0, bottom: 24, left: 0 }, frame: { x: 0, y: 0, ...size } },
      }),
    },
    RNCAsyncStorage: {
      multiGet: (keys: string[], tell: Callback) =>
        tell(
          null,
          keys.map(key => [key, storage.get(key) ?? null]),
        ),
      multiSet: (entries: [string, string][], tell: Callback) => {
        entries.forEach(([key, value]) => storage.set(key, value))
        tell(null)
      },
      multiRemove: (keys: string[], tell: Callback) => {
        keys.forEach(key => storage.delete(key))
        tell(null)
      },
      getAllKeys: (tell: Callback) => tell(null, [...storage.keys()]),
    },
    ReanimatedModule: { installTurboModule: () => true },
    WorkletsModule: { installTurboModule: () => true },
    RNGestureHandlerModule: {
      install: () => true,
      attachGestureHandler: (gesture: number, view: number) => void gestures.set(gesture, view),
      dropGestureHandler: (gesture: number) => void gestures.delete(gesture),
    },
  }

  const modules = new Map<string, object>()
  return (name: string) => {
    if (leftOut.test(name) || !native.hasModule(name)) return null
    const found = modules.get(name) ?? makeModule({ getConstants: () => ({}), ...described[name] })
    modules.set(name, found)
    return found
  }
}
