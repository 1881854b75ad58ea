import { readId } from '@/core/read'
import { parseJson } from '@/core/values'
import { storage } from '@/platform/storage'

const QUEUE_KEY = 'discovery_event_queue_v1'
/** The user ids of the queued events, in the same order; null for guests. */
const MAKERS_KEY = 'discovery_event_queue_makers_v1'

const DISCOVERY_EVENT_QUEUE_LIMIT = 120

/** `event` is sent exactly as stored. */
export type QueuedEvent = { event: unknown; userId: number | null }

let lastChange: Promise<void> = Promise.resolve()

/** Runs changes one after the other, each on the result of the previous one. An unreadable queue isn't overwritten. */
export function changeQueue(change: (queue: readonly QueuedEvent[]) => readonly QueuedEvent[]): Promise<void> {
  lastChange = lastChange.then(async () => {
    const queue = await readStored()
    if (!queue) return
    const kept = change(queue).slice(-DISCOVERY_EVENT_QUEUE_LIMIT)
    await storage.setMany({
      [QUEUE_KEY]: JSON.stringify(kept.map(({ event }) => event)),
      [MAKERS_KEY]: JSON.stringify(kept.map(({ userId }) => userId)),
    })
  })
  return lastChange
}

/** The oldest first. */
export async function readQueue(): Promise<readonly QueuedEvent[]> {
  await lastChange
  return (await readStored()) ?? []
}

async function readStored(): Promise<QueuedEvent[] | null> {
  const [queue, makers] = await storage.getMany([QUEUE_KEY, MAKERS_KEY])
  const events = parseJson(queue ?? '[]')
  if (!Array.isArray(events)) return null
  const userIds = parseJson(makers ?? null)
  // Events mustn't be sent for another user. If the user ids don't match the queue, they are sent without one.
  const isNoted = Array.isArray(userIds) && userIds.length === events.length
  return events.map((event: unknown, index) => ({ event, userId: isNoted ? readId(userIds[index]) : null }))
}
