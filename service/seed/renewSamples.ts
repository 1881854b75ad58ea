import { PUBLICATION_MS } from '@/domain/listing/publication'

import { type Service } from '../lib/service'
import { DAY } from '../lib/time'
import { renewEvents } from './events'
import { openSamples } from './listings'

/** Renews expired samples when the service starts again, except those that a user has changed. */
export function renewSamples(service: Service): void {
  const { db, clock } = service
  const samples = db.one<{ madeAt: number }>('SELECT madeAt FROM samples')
  if (!samples) return
  const now = clock.now()
  db.run(
    `UPDATE listings SET expiresAt = ?, isExpiryTold = 0
     WHERE state = 'ACTIVE' AND expiresAt <= ? AND updatedAt <= ? AND id IN (SELECT value FROM json_each(?))`,
    now + PUBLICATION_MS,
    // Listings have to outlast their events, which are renewed as well.
    now + 4 * DAY,
    samples.madeAt,
    JSON.stringify(openSamples()),
  )
  renewEvents(service, now, samples.madeAt)
}
