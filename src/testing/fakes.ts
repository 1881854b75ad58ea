const resets: (() => void)[] = []

/** State of a fake, which tests read and change. Reset before every test. */
export function createFakeState<State extends object>(create: () => State): State {
  const state = create()
  resets.push(() => Object.assign(state, create()))
  return state
}

export const resetFakes = () => resets.forEach(reset => reset())

/** Listeners of a fake. */
export function makeListeners<Args extends unknown[], Answer = void>() {
  const state = createFakeState(() => ({ listeners: new Set<(...args: Args) => Answer>() }))
  return {
    add: (listener: (...args: Args) => Answer) => {
      state.listeners.add(listener)
      return () => void state.listeners.delete(listener)
    },
    /** The newest listener first. */
    list: () => [...state.listeners].reverse(),
    call: (...args: Args) => [...state.listeners].forEach(listener => listener(...args)),
  }
}
