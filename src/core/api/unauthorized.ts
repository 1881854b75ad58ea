/** `isUserAction`: the call was a change that the user made. Reads are also sent by polling. */
type Listener = (token: string, isUserAction: boolean) => void

const listeners = new Set<Listener>()

/** Calls `listener` whenever the service rejects a token. Returns the unsubscribe function. */
export function onUnauthorized(listener: Listener): () => void {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

export const emitUnauthorized: Listener = (token, isUserAction) => listeners.forEach(tell => tell(token, isUserAction))
