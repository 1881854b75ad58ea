import { type Endpoint, request, type Result } from '@/core/api'
import {
  currentSession,
  shareIfEqual,
  shareRecordsById,
  requestIdempotent,
  userQueryCache,
  useUserQuery,
  useViewerQuery,
} from '@/core/query'
import { asRecord, readEach } from '@/core/read'
import { isSameUser } from '@/core/session'

// How the app asks for open houses and auctions, and changes them.

/** What the service tells of them, and where. */
type Source<Item> = {
  /** The beginning of all addresses for this kind of events, and of their keys. */
  root: string
  path: string
  /** `calledAt`: when the service was asked, for an answer that it has just written. */
  read: (json: unknown, calledAt?: number) => Item | null
}

/** That there is no event is an answer, too, and takes an earlier one off the screen. */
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
  /** As long as there is one. */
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

/** `name` is what the answer calls the list. */
type EventList<Row> = Source<Row> & { name: string }

export type EventQueryOptions = { during?: 'focused' | 'mounted'; refetchInterval?: number | false; enabled?: boolean }

/** A list for everybody. */
export const useEvents = <Row extends { id: number }>(list: EventList<Row>, asking?: EventQueryOptions) =>
  useViewerQuery<readonly Row[]>({ ...listQuery(list), ...asking })

/** A list of what belongs to the user. */
export function useOwnEvents<Row extends { id: number }>(list: EventList<Row>, asking?: EventQueryOptions) {
  const { load, ...query } = listQuery(list)
  return useUserQuery<readonly Row[]>({ ...query, load: ({ token }, signal) => load(token, signal), ...asking })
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

/** As for `requestIdempotent`. */
type Find<Event> = (token: string | null) => Promise<Event | null | undefined>

/**
 * Looks at an event, which shows whether a change without an answer was made. `gone`: what to give where the change has
 * done away with it.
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

/** What a host may say of an event; blank texts aren't sent. */
export const eventTexts = ({ title, description }: { title: string; description: string }) => ({
  title: title.trim() || undefined,
  description: description.trim() || undefined,
})

type Change<Event> = Source<Event> & Endpoint & { find: Find<Event> }

/** A changed event is shown at once where it stands alone; whatever else tells of such events asks anew. */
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
  // Also after a refusal: somebody else may have been faster.
  void userQueryCache(root).invalidate()
  return answer
}
