import { request } from '@/core/api'
import { currentSession } from '@/core/query'
import { asRecord } from '@/core/read'
import { loadFavorites } from '@/data/favorites'

import { buildDiscoveryEventPayload, type DiscoveryEvent, type DiscoveryEventType } from './discoveryEvent'
import { changeQueue, type QueuedEvent, readQueue } from './eventQueue'

/** Short, because loading the next cards waits for the retries. */
const TIMEOUT_MS = 10_000

type Details = Partial<Pick<DiscoveryEvent, 'photoIndex' | 'score' | 'reasonCode'>>

/** Reports an event to the service. Undelivered events are queued. */
export async function sendDiscoveryEvent(eventType: DiscoveryEventType, card: { id: string }, details: Details) {
  const event = buildDiscoveryEventPayload({ eventType, offerId: card.id, platform: 'android', ...details })
  if (!event) return
  const queued = { event, userId: currentSession()?.userId ?? null }
  if ((await post(queued)) !== 'delivered') await enqueueDiscoveryEvent(queued)
}

const enqueueDiscoveryEvent = (queued: QueuedEvent) => changeQueue(queue => [...queue, queued])

/** "foreign": it belongs to a user who isn't signed in now. */
async function post({ event, userId }: QueuedEvent): Promise<'delivered' | 'refused' | 'unanswered' | 'foreign'> {
  const session = currentSession()
  if (userId !== null && userId !== session?.userId) return 'foreign'
  const answer = await request('/api/mobile/v1/discovery/events', {
    method: 'POST',
    token: userId === null ? null : session?.token,
    body: event,
    timeoutMs: TIMEOUT_MS,
  })
  // Only the status matters, not the response body.
  const isDelivered = answer.ok || (answer.status >= 200 && answer.status < 300)
  if (!isDelivered) return answer.status === 0 ? 'unanswered' : 'refused'
  // The service also adds a fast-tracked listing to the favorites.
  if (userId !== null && asRecord(event).eventType === 'DISCOVERY_FAST_TRACK') void loadFavorites()
  return 'delivered'
}

let flushing: Promise<void> | undefined

/** Retries the queued events, oldest first. */
export function flushDiscoveryEventQueue(): Promise<void> {
  flushing ??= flush().finally(() => {
    flushing = undefined
  })
  return flushing
}

async function flush() {
  const delivered = new Set<string>()
  for (const queued of await readQueue()) {
    const outcome = await post(queued)
    // The other events would get no response either.
    if (outcome === 'unanswered') break
    if (outcome === 'delivered') delivered.add(JSON.stringify(queued))
  }
  if (delivered.size > 0) await changeQueue(queue => queue.filter(queued => !delivered.has(JSON.stringify(queued))))
}
