import { findUserByEmail } from '../accounts/store'
import { type Service } from '../frame/service'
import { DAY } from '../frame/time'
import { renewEvents } from './events'
import { openSamples } from './listings'
import { sampleAccounts } from './people'

/** At a later start: what has run out since is fresh again. */
export function renewSamples(service: Service): void {
  const { db, clock } = service
  // A database that began without samples keeps its own records.
  if (!findUserByEmail(db, sampleAccounts()[0]!.email)) return
  const now = clock.now()
  db.run(
    `UPDATE listings SET expiresAt = ?, isExpiryTold = 0
     WHERE state = 'ACTIVE' AND expiresAt <= ? AND id IN (SELECT value FROM json_each(?))`,
    now + 30 * DAY,
    now,
    JSON.stringify(openSamples()),
  )
  renewEvents(service, now)
}
