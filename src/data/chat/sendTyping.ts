import { requestAsUser } from '@/core/query'

const SPACING_MS = 1500

let latest = { path: '', at: 0 }

/** Typing indicator for the other side, throttled. */
export function sendTyping(path: string, draft: string) {
  const now = Date.now()
  if (!draft || (path === latest.path && now - latest.at <= SPACING_MS)) return
  latest = { path, at: now }
  void requestAsUser(path, { method: 'POST', body: {} })
}
