import { MAX_DEVICES } from '../accounts/tokens'
import { type Routes } from '../lib/routes'
import { isRecord, nullable, read, text } from '../lib/validation'

/** Anything but a boolean counts as not sent. */
const switchedOn =
  (usually: boolean) =>
  (value: unknown): boolean =>
    typeof value === 'boolean' ? value : usually

export const deviceRoutes: Routes = (route, { db, clock }) => {
  route('user', 'POST /api/notifications/device', ({ user, body }) => {
    const device = read(body, {
      expoPushToken: text({ max: 300 }),
      platform: nullable(text({ max: 40 })),
      deviceModel: nullable(text({ max: 120 })),
      appVersion: nullable(text({ max: 40 })),
    })
    const preferences = isRecord(body.devicePreferences) ? body.devicePreferences.favorites : undefined
    const favorites = read(preferences ?? body.favorites, {
      enabled: switchedOn(false),
      notifyPriceChange: switchedOn(true),
      notifyDealProposals: switchedOn(true),
      notifyNegotiation: switchedOn(true),
      notifyIncludeAmounts: switchedOn(true),
      notifyStatusChange: switchedOn(true),
      notifyNewSimilar: switchedOn(true),
    })
    const { expoPushToken: pushToken, ...facts } = device
    // Only the user who signed in last gets the device's pushes.
    db.run('DELETE FROM devices WHERE pushToken = ?', pushToken)
    db.insert('devices', { pushToken, userId: user.id, ...facts, ...favorites, registeredAt: clock.now() })
    db.keepNewest(MAX_DEVICES, 'devices', 'registeredAt', user.id)
    return {}
  })

  route('user', 'DELETE /api/notifications/device', ({ user, body }) => {
    const { expoPushToken } = read(body, { expoPushToken: text({ max: 300 }) })
    db.run('DELETE FROM devices WHERE pushToken = ? AND userId = ?', expoPushToken, user.id)
    return {}
  })
}
