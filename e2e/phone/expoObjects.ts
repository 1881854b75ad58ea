/**
 * Keeps the listeners of each event under its name, the same function only once, and hands out a
 * handle that removes one again. Shared objects inherit this and add an empty `release`.
 */
type Listener = (...args: unknown[]) => void

/** Base class of the classes in Expo's packages. */
export class EventEmitter {
  private listeners = new Map<string, Set<Listener>>()

  addListener(name: string, listener: Listener) {
    this.listeners.set(name, (this.listeners.get(name) ?? new Set()).add(listener))
    return { remove: () => this.removeListener(name, listener) }
  }

  removeListener(name: string, listener: Listener) {
    this.listeners.get(name)?.delete(listener)
  }

  removeAllListeners(name: string) {
    this.listeners.delete(name)
  }
}

export class SharedObject extends EventEmitter {
  release() {}
}
