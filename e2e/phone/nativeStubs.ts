import { type Context, runInContext } from 'node:vm'

/** Objects of the native side have every name; that's what the animation library knows them by. */
export const makeNative = <Target extends object>(target: Target): Target => new Proxy(target, { has: () => true })

export function createNativeStubs(context: Context) {
  const parse = runInContext('JSON.parse', context) as (text: string) => unknown

  /** The app takes no object from outside its own context for a plain one. */
  const toApp = (value: unknown): unknown => {
    if (value instanceof Promise) return value.then(toApp)
    const isData = Array.isArray(value) || (value && Object.getPrototypeOf(value) === Object.prototype)
    return isData ? parse(JSON.stringify(value)) : value
  }

  /** A native object that answers as described; `others` says what all else is. */
  const makeModule = (described: object, others: (name: string) => unknown = () => () => undefined): object =>
    new Proxy(described, {
      get: (target, name) => {
        // With these it would count as a promise, or as a text.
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
