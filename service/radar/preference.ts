/*
 * Checks, stores and loads the radars, kept as one row of JSON for each user. The same field table
 * reads request bodies and stored JSON, so a row is checked again when it is parsed. All reads go
 * through `findPreferences`, which takes unchanged radars from the cache. Saving doesn't touch the
 * cache: the next read sees that the JSON differs and parses it anew.
 */
import { type Db, type Value } from '../lib/database'
import { mapSafely } from '../lib/records'
import { type Field, arrayOf, decimal, flag, nullable, oneOf, read, text, withDefault } from '../lib/validation'

const limit = nullable(decimal({ min: 0, max: 1e12 }))
const required = withDefault(flag, false)

/**
 * PREMISES is accepted as input but stored as COMMERCIAL, so later code compares a single value.
 */
const kind: Field<'FLAT' | 'HOUSE' | 'PLOT' | 'COMMERCIAL'> = (value, name) => {
  const given = oneOf(['FLAT', 'HOUSE', 'PLOT', 'COMMERCIAL', 'PREMISES'])(value, name)
  return given === 'PREMISES' ? 'COMMERCIAL' : given
}

/**
 * A field added here must accept being absent, because rows saved without it are parsed with this
 * table too.
 */
const preference = {
  transactionType: oneOf(['SELL', 'RENT']),
  propertyType: nullable(kind),
  city: text({ min: 0, max: 120 }),
  selectedDistricts: withDefault(arrayOf(text({ max: 120 }), { max: 100 }), []),
  maxPrice: limit,
  minArea: limit,
  minYear: limit,
  requireBalcony: required,
  requireGarden: required,
  requireElevator: required,
  requireParking: required,
  requireFurnished: required,
  requireTwoLevel: required,
  pushNotifications: withDefault(flag, true),
  minMatchThreshold: decimal({ min: 50, max: 100 }),
  lat: nullable(decimal({ min: -90, max: 90 })),
  lng: nullable(decimal({ min: -180, max: 180 })),
  radius: nullable(decimal({ min: 0, max: 20_000 })),
}

/** A user's radar. Searches around a point if it has one with a radius, otherwise in a city. */
export type RadarPreference = ReturnType<typeof readPreference> & { userId: number }

export const readPreference = (body: unknown) => read(body, preference)

/** Cache of parsed radars by user id, because each new or changed listing is matched with all of them. */
const known = new Map<number, { json: string; wanted: RadarPreference }>()

/**
 * Compares the whole text, so a saved change needs no call to clear the cache. Invalid JSON throws
 * before `known.set` and isn't cached. Callers get the cached object itself and must not change
 * it.
 */
function fromJson(userId: number, json: string): RadarPreference {
  const before = known.get(userId)
  if (before?.json === json) return before.wanted
  const wanted = { userId, ...readPreference(JSON.parse(json)) }
  known.set(userId, { json, wanted })
  return wanted
}

/** `condition` is SQL from the code. Its values are bound. */
export const findPreferences = (db: Db, condition: string, ...values: Value[]) =>
  mapSafely(
    'radar',
    db.all<{ id: number; preference: string }>(
      `SELECT userId AS id, preference FROM radarPreferences WHERE ${condition}`,
      ...values,
    ),
    ({ id, preference }) => fromJson(id, preference),
  )

/**
 * `userId` is the primary key, so there is at most one row. Null means that none was found.
 */
export const preferenceOf = (db: Db, userId: number): RadarPreference | null =>
  findPreferences(db, 'userId = ?', userId)[0] ?? null

/**
 * Replaces the whole row, so nothing of the former radar is merged in. The values follow the
 * column order of `radarPreferences`.
 */
export function savePreference(db: Db, preference: RadarPreference, now: number): void {
  const { userId } = preference
  db.run('INSERT OR REPLACE INTO radarPreferences VALUES (?, ?, ?)', userId, JSON.stringify(preference), now)
}
