import { type Endpoint, request, type Result } from '@/core/api'
import {
  currentSession,
  type QueryTiming,
  requestIdempotent,
  shareIfEqual,
  shareRecordsById,
  userQueryCache,
  useUserQuery,
  useViewerQuery,
} from '@/core/query'
import { asRecord, readEach } from '@/core/read'
import { isSameUser } from '@/core/session'

// Queries and mutations shared by open houses and auctions.

/** An endpoint, and the reader of its JSON. */
type Source<Item> = {
  /** Prefix of the URLs and query keys for this kind of event. */
  root: string
  path: string
  /**
   * `calledAt`: when the request was sent. Omitted if the response may be an old one, replayed by its idempotency key.
   */
  read: (json: unknown, calledAt?: number) => Item | null
}

/** No event is a valid result, while a bare null from `read` means an unreadable response. */
type Found<Event> = { event: Event | null }

type Call = { token: string | null; signal?: AbortSignal }

async function findEvent<Event>({ root, path, read }: Source<Event>, call: Call): Promise<Result<Found<Event>>> {
  const calledAt = Date.now()
  const readFound = (answer: unknown) => {
    const { event } = asRecord(answer)
    const found = read(event, calledAt)
    return event === null || found ? { event: found } : null
  }
  const answer = await request(root + path, { ...call, read: readFound })
  return !answer.ok && answer.kind === 'unknownPath' ? { ok: true, value: { event: null } } : answer
}

type EventQuery<Event> = Source<Event> & {
  /** Polling stops while there is no event. */
  refetchInterval: (event: Event) => number | false
  enabled?: boolean
}

export const useEvent = <Event>({ refetchInterval, enabled, ...source }: EventQuery<Event>) =>
  useViewerQuery<Found<Event>>({
    key: [source.root, source.path],
    load: (token, signal) => findEvent(source, { token, signal }),
    refetchInterval: found => (found?.event ? refetchInterval(found.event) : false),
    structuralSharing: shareIfEqual,
    showsListings: true,
    enabled,
  })

/** `name` is the list's field in the response. */
type EventList<Row> = Source<Row> & { name: string }

/** A public list, also for guests. */
export const useEvents = <Row extends { id: number }>(list: EventList<Row>, timing?: QueryTiming) =>
  useViewerQuery<readonly Row[]>({ ...listQuery(list), ...timing })

/** A list of the signed-in user: hosted events, bids or reservations. */
export function useOwnEvents<Row extends { id: number }>(list: EventList<Row>, timing?: QueryTiming) {
  const { load, ...query } = listQuery(list)
  return useUserQuery<readonly Row[]>({ ...query, load: ({ token }, signal) => load(token, signal), ...timing })
}

const listQuery = <Row extends { id: number }>(list: EventList<Row>) => ({
  key: [list.root, list.path],
  load: (token: string | null, signal: AbortSignal) => fetchEvents(list, { token, signal }),
  structuralSharing: shareRecordsById<Row>,
  showsListings: true,
})

export function fetchEvents<Row>({ root, path, name, read }: EventList<Row>, call: Call) {
  const calledAt = Date.now()
  const readRows = (answer: unknown) => readEach(asRecord(answer)[name], json => read(json, calledAt))
  return request(root + path, { ...call, read: readRows })
}

/** Like `find` of `requestIdempotent`: null if the change wasn't made, undefined if that is unknown. */
type Find<Event> = (token: string | null) => Promise<Event | null | undefined>

/**
 * Loads an event to find out whether a change without a response was made. `gone` is the result if the event no longer
 * exists.
 */
export const checkEvent =
  <Event>(source: Source<Event>, isDone: (event: Event) => boolean, gone: Event | null = null): Find<Event> =>
  async token => {
    const found = await findEvent(source, { token })
    if (!found.ok) return undefined
    const { event } = found.value
    if (!event) return gone
    return isDone(event) ? event : null
  }

/** The host's texts; blank ones aren't sent. */
export const eventTexts = ({ title, description }: { title: string; description: string }) => ({
  title: title.trim() || undefined,
  description: description.trim() || undefined,
})

type Change<Event> = Source<Event> & Endpoint & { find: Find<Event> }

/** Shows the changed event at once where it stands alone, and invalidates all lists of its kind. */
export async function changeEvent<Event extends { id: number }>(change: Change<Event>): Promise<Result<Event>> {
  const { root, path, read, find, ...call } = change
  const session = currentSession()
  const answer = await requestIdempotent<Event>(
    root + path,
    { ...call, read: data => read(asRecord(data).event), find: () => find(session?.token ?? null) },
    session,
  )
  if (!isSameUser(session?.userId)) return answer
  if (answer.ok)
    userQueryCache<Found<Event>>(root, `/events/${answer.value.id}`).update(() => ({ event: answer.value }))
  // Also after an error: another user may have been faster.
  void userQueryCache(root).invalidate()
  return answer
}
