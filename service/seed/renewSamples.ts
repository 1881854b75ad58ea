import { PUBLICATION_MS } from '@/domain/listing/publication'

import { type Service } from '../lib/service'
import { DAY } from '../lib/time'
import { renewEvents } from './events'
import { openSamples } from './listings'

/** At a later start: samples that have run out since are fresh again. What a person had a hand in stays as it is. */
export function renewSamples(service: Service): void {
  const { db, clock } = service
  const samples = db.one<{ madeAt: number }>('SELECT madeAt FROM samples')
  if (!samples) return
  const now = clock.now()
  db.run(
    `UPDATE listings SET expiresAt = ?, isExpiryTold = 0
     WHERE state = 'ACTIVE' AND expiresAt <= ? AND updatedAt <= ? AND id IN (SELECT value FROM json_each(?))`,
    now + PUBLICATION_MS,
    // None runs out before its events, which are fresh again, too.
    now + 4 * DAY,
    samples.madeAt,
    JSON.stringify(openSamples()),
  )
  renewEvents(service, now, samples.madeAt)
}
