import { type Db, type Value } from '../lib/database'
import { type VisitMode } from './slots'

export interface OpenHouse {
  id: number
  listingId: number
  hostId: number
  title: string | null
  description: string | null
  visitMode: VisitMode
  status: 'PUBLISHED' | 'CANCELLED'
}

export interface Slot {
  id: number
  eventId: number
  startsAt: number
  endsAt: number
  capacity: number
}

export interface Reservation {
  id: number
  slotId: number
  eventId: number
  userId: number
  userName: string
  guestCount: number
  note: string | null
}

/** SQL for an event that isn't over. Takes the current time. */
export const UPCOMING = 'openHouses.id IN (SELECT eventId FROM openHouseSlots WHERE endsAt > ?)'

/** SQL for an event that overlaps a period. Takes the period's end, then its start. */
export const OPEN_BETWEEN =
  'EXISTS (SELECT 1 FROM openHouseSlots WHERE eventId = openHouses.id AND startsAt < ? AND endsAt > ?)'

export const findOpenHouse = (db: Db, id: number) => db.one<OpenHouse>('SELECT * FROM openHouses WHERE id = ?', id)

/** Published events only. `condition` is SQL from the code. Its values are bound. */
export const findOpenHouses = (db: Db, condition: string, ...values: Value[]) =>
  db.all<OpenHouse>(`SELECT * FROM openHouses WHERE status = 'PUBLISHED' AND ${condition} ORDER BY id DESC`, ...values)

export const findSlot = (db: Db, id: number) => db.one<Slot>('SELECT * FROM openHouseSlots WHERE id = ?', id)

export const slotsOf = (db: Db, eventId: number) =>
  db.all<Slot>('SELECT * FROM openHouseSlots WHERE eventId = ? ORDER BY startsAt, id', eventId)

const RESERVATIONS = `
  SELECT openHouseReservations.*, eventId, users.name AS userName FROM openHouseReservations
  JOIN openHouseSlots ON openHouseSlots.id = slotId JOIN users ON users.id = userId`

export const findReservation = (db: Db, id: number) =>
  db.one<Reservation>(`${RESERVATIONS} WHERE openHouseReservations.id = ?`, id)

/** Oldest first. */
export const reservationsOf = (db: Db, eventId: number) =>
  db.all<Reservation>(`${RESERVATIONS} WHERE eventId = ? ORDER BY openHouseReservations.id`, eventId)
