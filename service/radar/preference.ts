import { type Db } from '../frame/database'
import { type Field, decimal, flag, listOf, oneOf, orElse, orNull, read, text } from '../frame/fields'

const limit = orNull(decimal({ min: 0, max: 1e12 }))
const required = orElse(flag, false)

const kind: Field<'FLAT' | 'HOUSE' | 'PLOT' | 'COMMERCIAL'> = (value, name) => {
  const given = oneOf(['FLAT', 'HOUSE', 'PLOT', 'COMMERCIAL', 'PREMISES'])(value, name)
  return given === 'PREMISES' ? 'COMMERCIAL' : given
}

const preference = {
  transactionType: oneOf(['SELL', 'RENT']),
  propertyType: orNull(kind),
  city: text({ min: 0, max: 120 }),
  selectedDistricts: orElse(listOf(text({ max: 120 }), { max: 100 }), []),
  maxPrice: limit,
  minArea: limit,
  minYear: limit,
  requireBalcony: required,
  requireGarden: required,
  requireElevator: required,
  requireParking: required,
  requireFurnished: required,
  requireTwoLevel: required,
  pushNotifications: orElse(flag, true),
  minMatchThreshold: decimal({ min: 50, max: 100 }),
  lat: orNull(decimal({ min: -90, max: 90 })),
  lng: orNull(decimal({ min: -180, max: 180 })),
  radius: orNull(decimal({ min: 0, max: 20_000 })),
}

/** What a user's radar looks for: around a point when it has one with a radius, else in a city. */
export type RadarPreference = ReturnType<typeof readPreference> & { userId: number }

export const readPreference = (body: unknown) => read(body, preference)

export function preferenceOf(db: Db, userId: number): RadarPreference | null {
  const row = db.one<{ preference: string }>('SELECT preference FROM radarPreferences WHERE userId = ?', userId)
  return row ? (JSON.parse(row.preference) as RadarPreference) : null
}

export function savePreference(db: Db, preference: RadarPreference, now: number): void {
  const { userId } = preference
  db.run('INSERT OR REPLACE INTO radarPreferences VALUES (?, ?, ?)', userId, JSON.stringify(preference), now)
}
