import { readId } from '@/core/read'
import { parseJson } from '@/core/values'
import { storage } from '@/platform/storage'

const QUEUE_KEY = 'discovery_event_queue_v1'
/** Who made the event at the same place of the queue; null for a guest. */
const MAKERS_KEY = 'discovery_event_queue_makers_v1'

const DISCOVERY_EVENT_QUEUE_LIMIT = 120

/** `event` is sent again just as it was stored. */
export type QueuedEvent = { event: unknown; userId: number | null }

let lastChange: Promise<void> = Promise.resolve()

/** Changes come one after the other, each to what the one before has left. A queue that can't be read stays as it is. */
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
  // Nobody may get what somebody else has done: without a note that fits, an event is nobody's.
  const isNoted = Array.isArray(userIds) && userIds.length === events.length
  return events.map((event: unknown, index) => ({ event, userId: isNoted ? readId(userIds[index]) : null }))
}
