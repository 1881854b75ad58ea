import { type Service } from '../frame/service'
import { DAY } from '../frame/time'
import { openSamples } from './listings'

/** At a later start: what has run out since is fresh again. */
export function renewSamples({ db, clock }: Service): void {
  const now = clock.now()
  db.run(
    `UPDATE listings SET expiresAt = ?, isExpiryTold = 0
     WHERE state = 'ACTIVE' AND expiresAt <= ? AND id IN (SELECT value FROM json_each(?))`,
    now + 30 * DAY,
    now,
    JSON.stringify(openSamples()),
  )
}
