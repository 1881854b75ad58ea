import { type Context, runInContext } from 'node:vm'

/** An object that has every property: Reanimated recognises native objects by that. */
export const makeNative = <Target extends object>(target: Target): Target => new Proxy(target, { has: () => true })

export function createNativeStubs(context: Context) {
  const parse = runInContext('JSON.parse', context) as (text: string) => unknown

  /** Copies data into the app's context: the app doesn't take objects of another context for plain ones. */
  const toApp = (value: unknown): unknown => {
    if (value instanceof Promise) return value.then(toApp)
    const isData = Array.isArray(value) || (value && Object.getPrototypeOf(value) === Object.prototype)
    return isData ? parse(JSON.stringify(value)) : value
  }

  /** A native module with the given members. `others` makes all further ones. */
  const makeModule = (described: object, others: (name: string) => unknown = () => () => undefined): object =>
    new Proxy(described, {
      get: (target, name) => {
        // With these members the module would count as a promise, or as a string.
        if (typeof name === 'symbol' || name === 'then' || name === 'toJSON') return undefined
        if (!Reflect.has(target, name)) Reflect.set(target, name, others(name))
        const value: unknown = Reflect.get(target, name)
        if (typeof value !== 'function' || /^[A-Z]/.test(name)) return toApp(value)
        return (...args: unknown[]) => toApp(Reflect.apply(value, target, args))
      },
    })

  return { toApp, makeModule }
}

export type NativeStubs = ReturnType<typeof createNativeStubs>
