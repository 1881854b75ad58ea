import { isSoldToAnother } from '@/domain/deals'

import { type Sight, type Talk } from './views'
import { type Answer, hasBlocked, type Person, type Side, SIDES, stored, type World } from './world'

type Sights = Record<Side, Sight>

/** A home has one buyer: no other user's app shows it as bought or won. */
export function expectOneBuyer({ listingId }: World, sights: Sights): void {
  const buyers = SIDES.filter(side => sights[side].homes.has(listingId))
  if (buyers.length > 1) throw new Error(`The home has several buyers: ${buyers.join(' and ')}.`)
}

/** Both sides of a deal see the same, and one of them can make the next step. */
export function expectSameNegotiation({ owner, ...buyers }: Sights): void {
  for (const [buyer, { talks }] of Object.entries(buyers))
    for (const theirs of talks) {
      const owners = owner.talks.find(({ deal }) => deal.id === theirs.deal.id)
      if (!owners) continue
      const [one, other] = [read(theirs), read(owners)].map(seen => JSON.stringify(seen))
      if (one !== other) throw new Error(`The two sides see different deals: ${buyer} ${one}, but the owner ${other}.`)
      if (isStuck(theirs, owners)) throw new Error(`Neither side can answer the price in deal ${theirs.deal.id}.`)
    }
}

const read = ({ deal, chat, negotiation }: Talk) => ({
  status: deal.status,
  isListedAgain: deal.isListedAgain,
  messages: chat.messages.map(({ id, content }) => [id, content]),
  isFinalized: negotiation.isFinalized,
  agreedPrice: negotiation.agreedPrice,
  price: negotiation.pricePanelState,
  visit: negotiation.acceptedAppointmentEntry?.event.proposedDate,
  taken: negotiation.finalAcceptanceRequest,
})

function isStuck(buyers: Talk, owners: Talk): boolean {
  const sides = [buyers.negotiation, owners.negotiation]
  if (isSoldToAnother(buyers.deal.status) || sides.some(({ isFinalized }) => isFinalized)) return false
  const hasBegun = buyers.negotiation.bidEntries.length > 0
  return hasBegun && !sides.some(({ bidToAnswer, isOwnerDecisionDue }) => bidToAnswer !== null || isOwnerDecisionDue)
}

/** Refusals of actions that the app has offered, each with a check whether its reason is true. */
const REASONS: [RegExp, (world: World, person: Person) => boolean][] = [
  [
    /^Odblokuj tę osobę/,
    (world, person) => others(world, person).some(other => hasBlocked(world, person.id, other.id)),
  ],
  [
    /^Teraz nie można tego ustalić/,
    (world, person) => others(world, person).some(other => hasBlocked(world, other.id, person.id)),
  ],
  [/^Moderator zdjął tę ofertę/, world => stored(world)!.publishedAt === null],
  [
    /^Druga strona usunęła tę transakcję/,
    ({ service }) => service.db.one('SELECT 1 FROM dealReaders WHERE hasLeft') !== undefined,
  ],
  [/^Tej oferty nie ma teraz na rynku/, world => stored(world)!.state !== 'ACTIVE'],
  [/^Oferta czeka na sprawdzenie/, world => stored(world)!.state === 'WAITING'],
  [/^Ta oferta ma już otwartą licytację/, world => count(world, 'auctions', 'isCancelled = 0 AND endsAt > ?') > 0],
  [
    /^(Masz już rezerwację na ten|W tym czasie ta oferta ma już) dzień otwarty/,
    world => count(world, 'openHouses', "status = 'PUBLISHED' AND ?") > 0,
  ],
]

const others = ({ people }: World, person: Person) => Object.values(people).filter(({ id }) => id !== person.id)

const count = ({ service, listingId }: World, table: string, condition: string) =>
  service.db.all(`SELECT id FROM ${table} WHERE listingId = ? AND ${condition}`, listingId, Date.now()).length

/** An offered action succeeds, or is refused with a true reason. */
export function expectTrueResponse(world: World, person: Person, { status, answer }: Answer): void {
  if (status < 300) return
  const text = String(answer.message ?? answer.error)
  if (!REASONS.some(([reason, isTrue]) => reason.test(text) && isTrue(world, person)))
    throw new Error(`The service refused an action that the app offers (${status}): ${text}`)
}

export const lastNews = ({ service }: World) =>
  service.db.one<{ id: number | null }>('SELECT max(id) AS id FROM outbox')!.id ?? 0

const newsSince = ({ service }: World, last: number, { email }: Person) =>
  service.db
    .all<{ subject: string; body: string }>(
      "SELECT * FROM outbox WHERE kind = 'push' AND id > ? AND recipient = ?",
      last,
      email,
    )
    .map(({ subject, body }) => `${subject}: ${body}`)

/** Notifications that may report a loss, by the first word of the key in `held`. */
const HEARD_BY: Record<string, RegExp> = {
  talk: /zakończona|zamknięta|kończy rozmowy|już nie wiąże|usunięta/,
  lead: /już nie wiąże|najwyższa oferta|wygrywasz|przebił/i,
  visit: /Dzień otwarty, na który masz rezerwację/,
  home: /już nie wiąże|zakończona|zamknięta|wystawiana ponownie/,
  market: /./,
}

/** Notifications that the home has left the market or returned to it. */
const MARKET = /wycofał tę|zarezerwował|zdjął tę|wygasła|nie jest już dostępna|wróciła na rynek|jest znów dostępna/
const SUGGESTION = /Nowe dopasowanie|podobna do zapisanej/

/**
 * Users are notified of what they lose by the action of another user, and only once for each action. They aren't
 * notified of changes that their app doesn't show. `last` is the latest notification before the step, `acted` the latest
 * one before the action: what came between had fallen due by itself.
 */
export function expectNotifiedOnce(
  world: World,
  person: Person,
  before: Sight,
  after: Sight,
  { last, acted }: { last: number; acted: number },
): void {
  const news = newsSince(world, last, person)
  const isMissed = ([name, until]: [string, number]) =>
    until > Date.now() && !after.held.has(name) && !news.some(text => HEARD_BY[name.split(' ')[0]!]!.test(text))
  const missed = [...before.held].find(isMissed)?.[0]
  const isTwice = newsSince(world, acted, person).length > 1 || new Set(news).size < news.length
  const isNegotiating = before.talks.some(({ deal }) => deal.offerId === world.listingId && deal.status === 'INITIATED')
  const faults = [
    missed && `wasn't notified of losing: ${missed}`,
    isTwice && 'was notified twice',
    before.page === after.page &&
      news.some(text => MARKET.test(text)) &&
      `was notified of a change, but still sees the home as ${after.page}`,
    isNegotiating && news.some(text => SUGGESTION.test(text)) && 'got a suggestion of a home under negotiation',
  ].filter(Boolean)
  if (faults.length > 0)
    throw new Error(`${person.role} ${faults.join(', ')}. Notifications: ${news.join(' | ') || 'none'}`)
}
