/** `isAct`: the user wanted something done; everything else is asked by itself, again and again. */
type Listener = (token: string, isAct: boolean) => void

const listeners = new Set<Listener>()

/** Tells when the service turns a token down. Gives the way to stop. */
export function onUnauthorized(listener: Listener): () => void {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

export const emitUnauthorized: Listener = (token, isAct) => listeners.forEach(tell => tell(token, isAct))
