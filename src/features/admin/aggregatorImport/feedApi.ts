import { API_URL, type Failure, request, type Result } from '@/core/api'
import { type UserSession } from '@/core/query'
import { asRecord, type JsonRecord, readText } from '@/core/read'
import { wait } from '@/core/wait'
import { http } from '@/platform/http'

import { makeEventReader } from './eventReader'
import { type FeedFilter, type FeedListing, readFeedPage, readPeek } from './feedRecords'

const PATH = '/api/mobile/v1/admin/kei-amer'

export const MAX_SELECTED = 25
const PAGE_SIZE = 20
const headers = { 'Cache-Control': 'no-cache' }

/** Logs the service in to the panel anew. */
export const renewPanelLogin = ({ token }: UserSession, signal: AbortSignal) =>
  request(`${PATH}/session`, {
    method: 'POST',
    token,
    signal,
    headers,
    read: answer => {
      const { loggedIn, message } = asRecord(answer)
      return { isLoggedIn: loggedIn === true, message: readText(message) }
    },
  })

type FeedQuery = FeedFilter & { page: number }

const loadFeed = (query: Record<string, string | number>, filter: FeedFilter, token: string, signal?: AbortSignal) =>
  request(
    `${PATH}/preview?${Object.entries(query)
      .map(pair => pair.join('='))
      .join('&')}`,
    {
      token,
      signal,
      headers,
      read: answer => readFeedPage(answer, filter),
    },
  )

export const loadFeedPage = ({ page, ...filter }: FeedQuery, { token }: UserSession, signal: AbortSignal) =>
  loadFeed({ ...filter, page, pageSize: PAGE_SIZE }, filter, token, signal)

/** The newest listings that the marketplace doesn't have yet, as many as one import takes. */
export const loadNewest = (filter: FeedFilter, { token }: UserSession) =>
  loadFeed({ ...filter, page: 1, pageSize: MAX_SELECTED, selectionPool: 1 }, filter, token)

const aboutListing = (path: string, portalUrl: string) => `${PATH}/${path}?portalUrl=${encodeURIComponent(portalUrl)}`

export const loadPeek = (portalUrl: string, { token }: UserSession, signal: AbortSignal) =>
  request(aboutListing('peek', portalUrl), { token, signal, headers, read: readPeek })

/** URL of the listing's last photo, for administrators only. */
export const lastPhotoUrl = (portalUrl: string) => API_URL + aboutListing('peek-image', portalUrl)

export type ExportRequest = FeedFilter & {
  targetUserId: number
  agentCommissionPercent: number
  selections: readonly Pick<FeedListing, 'keiId' | 'portalUrl' | 'address'>[]
  /** Whether the last photo of a listing becomes its floor plan. */
  floorPlanOverrides: Record<string, boolean>
}

const EXPORT_TIMEOUT_MS = 300_000
const ASKS_FOR_RESULT = 12
const WAIT_TO_ASK_MS = 5000

/**
 * Imports listings and reports the progress. If the connection breaks before the service has reported the end, the app
 * requests the result, and retries while offline.
 */
export async function exportListings(
  body: ExportRequest,
  token: string,
  onEvent: (event: JsonRecord) => void,
): Promise<Result> {
  let end: JsonRecord | undefined
  const tell = (event: JsonRecord) => {
    if (event.type === 'result' || event.type === 'error') end = event
    onEvent(event)
  }
  let hasBegun = false
  const reader = makeEventReader(event => {
    hasBegun = true
    tell(event)
  })
  try {
    await http.requestRaw(`${API_URL}${PATH}/export-stream`, {
      method: 'POST',
      headers: {
        ...headers,
        Authorization: `Bearer ${token}`,
        'Content-Type': 'application/json',
        Accept: 'text/event-stream',
      },
      body: JSON.stringify(body),
      timeoutMs: EXPORT_TIMEOUT_MS,
      onText: reader.read,
    })
    reader.end()
  } catch {
    // The result can still be requested.
  }
  if (hasBegun && !end) tell({ type: 'disconnected', message: 'Połączenie przerwane — czekam na wynik importu…' })
  const mostAsks = hasBegun ? ASKS_FOR_RESULT : 1
  for (let asks = 1; !end; asks++) {
    const options = { method: 'POST', token, headers, body, timeoutMs: EXPORT_TIMEOUT_MS } as const
    const answer = await request(`${PATH}/export-latest`, options)
    if (answer.ok) tell({ ...asRecord(answer.value), type: 'result' })
    else if (answer.kind !== 'offline' || asks === mostAsks) return answer
    // The phone may be offline for a moment. iOS also aborts requests that take over a minute.
    else await wait(WAIT_TO_ASK_MS)
  }
  return end.type === 'error' ? refusal(readText(end.message)) : { ok: true, value: null }
}

const refusal = (text: string): { ok: false } & Failure => ({ ok: false, kind: 'refused', status: 200, text })
