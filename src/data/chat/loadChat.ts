import { request, type Request } from '@/core/api'

export const CHAT_POLL_MS = 2500

/** A poll that hangs would hold up those after it. */
const TIMEOUT_MS = 15_000

type Asking = Pick<Request<never>, 'token' | 'signal' | 'headers'>

/** Asks for an open chat past every cache. `parse` gives null for what is no chat. */
export const loadChat = <Chat>(path: string, parse: (text: string) => Chat | null, asking: Asking) =>
  request(`${path}?t=${Date.now()}`, {
    ...asking,
    timeoutMs: TIMEOUT_MS,
    parse,
    read: chat => chat as Chat | null,
  })
