/*
 * Sets up a market for simulations: a running service, one signed-in user per role with a
 * registered device, and one published listing. `makeWorld` joins the users before it publishes,
 * because `publish` sends its request as the owner. After that, a user's requests go through `ask`
 * with that user's token, while `stored` and `hasBlocked` read the database directly. The world is
 * mutable, and another `publish` points `listingId` at the new listing.
 */
import { signIn } from '../../service/accounts/tokens'
import { type ListingRow } from '../../service/listings/store'
import { type SimulationService, startService } from '../lib/service'

export const MINUTE = 60_000
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

/** The users of the market. A deleted account is replaced by a new one in the same role. */
export const SIDES = ['owner', 'ewa', 'jan'] as const
export type Side = (typeof SIDES)[number]
type Role = Side | 'admin'

export interface Person {
  role: Role
  id: number
  email: string
  token: string
}

export interface World {
  service: SimulationService
  people: Record<Role, Person>
  /** Id of the one listing that everything is about. */
  listingId: number
}

const ALL_NEWS = {
  enabled: true,
  notifyPriceChange: true,
  notifyDealProposals: true,
  notifyNegotiation: true,
  notifyIncludeAmounts: true,
  notifyStatusChange: true,
  notifyNewSimilar: true,
}

export async function makeWorld(): Promise<World> {
  const service = await startService()
  const people = Object.fromEntries(
    [...SIDES, 'admin' as const].map(role => [role, join(service, role)]),
  ) as World['people']
  // `publish` overwrites the 0 with the id of the created listing, so it has to finish before the
  // world is returned.
  const world = { service, people, listingId: 0 }
  await publish(world)
  return world
}

/**
 * Counts on across worlds and is never reset, so no email comes twice. After owner1, ewa2, jan3
 * and admin4, an owner who joins anew is owner5.
 */
let joined = 0

export function join(service: SimulationService, role: Role): Person {
  const email = `${role}${(joined += 1)}@example.com`
  const id = service.addUser(email, { role: role === 'admin' ? 'ADMIN' : 'PRIVATE' })
  service.db.insert('devices', { pushToken: email, userId: id, registeredAt: Date.now(), ...ALL_NEWS })
  return { role, id, email, token: signIn(service.db, id, Date.now()) }
}

export interface Answer {
  status: number
  answer: Record<string, unknown>
}

/**
 * A refusal comes back as a status, which callers have to check themselves. The body is only cast,
 * so its fields need reading with care.
 */
export async function ask(world: World, person: Person, call: string, body?: object): Promise<Answer> {
  const { status, body: answer } = await world.service.call(call, body, person.token)
  return { status, answer: answer as Answer['answer'] }
}

const home = {
  title: 'Mieszkanie przy parku',
  transactionType: 'SELL',
  propertyType: 'FLAT',
  area: '50',
  price: '500000',
  city: 'Toruń',
  district: 'Inny obszar',
  lat: 53.01,
  lng: 18.6,
  activateOnCreate: true,
}

/** Also waits until all users have been notified of the new listing. */
export async function publish(world: World): Promise<void> {
  const { answer } = await ask(world, world.people.owner, 'POST /api/mobile/v1/offers', home)
  world.listingId = (answer.offer as { id: number }).id
  world.service.db.update('listings', world.listingId, { images: '["/uploads/living-1.png"]' })
  // This moves the clock but fires no timers. The request after it reaches the service at the
  // later time.
  jest.setSystemTime(Date.now() + 3 * MINUTE)
  await ask(world, world.people.owner, 'GET /api/offers')
}

export const stored = ({ service, listingId }: World) =>
  service.db.one<ListingRow>('SELECT * FROM listings WHERE id = ?', listingId)

/**
 * Looks in one direction only: whether `userId` has blocked `otherId`. Swap the ids to ask about
 * the reverse.
 */
export const hasBlocked = ({ service }: World, userId: number, otherId: number) =>
  service.db.one('SELECT 1 FROM blocks WHERE userId = ? AND blockedUserId = ?', userId, otherId) !== undefined
