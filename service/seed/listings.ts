import { readWarsawClock } from '@/core/dates/warsawClock'
import { PUBLICATION_DAYS, PUBLICATION_MS } from '@/domain/listing/publication'

import { type Service } from '../lib/service'
import { DAY, HOUR, MINUTE } from '../lib/time'
import { type ListingState } from '../listings/rules'
import { type ListingRow } from '../listings/store'
import { sampleFloorPlan, samplePictures } from '../pictures/samplePictures'
import { descriptionOf, titleOf } from './generators/listingTexts'
import { type Place, samplePlaces } from './generators/places'
import { SeededRandom } from './generators/seededRandom'
import { AGENT, PARTNER, SELLER } from './people'

/** The seller has at least one listing in each state. They are created first, with ids from 1. */
const SELLERS_STATES = [
  ...Array<SampleState>(8).fill('ACTIVE'),
  ...(['WAITING', 'RESERVED', 'ARCHIVED', 'SOLD', 'EXPIRED', 'REJECTED'] as const),
]

type SampleState = Exclude<ListingState, 'CLOSED'> | 'EXPIRED'

const sampleStates = (dice: SeededRandom): SampleState[] => [
  ...SELLERS_STATES,
  ...dice.deck({ ACTIVE: 332, WAITING: 11, RESERVED: 3, ARCHIVED: 13, SOLD: 11, EXPIRED: 9, REJECTED: 7 }),
]

/** Ids of the sample listings that are open after seeding. */
export const openSamples = () =>
  sampleStates(new SeededRandom('states')).flatMap((state, index) => (state === 'ACTIVE' ? [index + 1] : []))

export function addListings({ db, settings }: Service, now: number): void {
  const dice = new SeededRandom('listings')
  const states = sampleStates(new SeededRandom('states'))
  const places = new SeededRandom('order').shuffle(samplePlaces(new SeededRandom('places')))
  const types = dice.deck({ FLAT: 240, HOUSE: 72, PLOT: 48, PREMISES: 40 })
  const agents = new Set(db.all<{ id: number }>("SELECT id FROM users WHERE role = 'AGENT'").map(({ id }) => id))
  const publicationTimes = timesOfOpenOnes(dice, now)

  const areForRent = dice.marks(120, 352) // plots are only sold
  const areInEuro = dice.marks(32, 400)
  const areHidden = dice.marks(60, 400)
  const areDiscounted = dice.marks(48, 340)

  states.forEach((state, index) => {
    const userId = ownerOf(dice, index)
    const propertyType = types[index]!
    const facts = factsOf(dice, propertyType, propertyType !== 'PLOT' && areForRent.pop()!)
    const place = places[index]!
    const money = priceOf(dice, facts, place, areInEuro[index]! && settings.eurPlnRate)
    const isDiscounted = state === 'ACTIVE' && areDiscounted.pop()!
    const address = addressOf(dice, place, facts.propertyType)
    const publishedAt = publicationOf(dice, state, now, publicationTimes)
    const firstSeenAt = publishedAt ?? now - Math.round(dice.between(1, 60) * HOUR)
    const createdAt =
      firstSeenAt - Math.round(dice.chance(0.4) ? dice.between(10, 330) * DAY : dice.between(5, 50) * MINUTE)
    const { pricePerMetre: _pricePerMetre, ...location } = place
    db.insert('listings', {
      userId,
      state: state === 'EXPIRED' ? 'ACTIVE' : state,
      createdAt,
      updatedAt: firstSeenAt,
      publishedAt,
      expiresAt: publishedAt && publishedAt + PUBLICATION_MS,
      isExpiryTold: state === 'EXPIRED',
      title: titleOf(dice, facts),
      description: descriptionOf(dice, facts),
      ...facts,
      ...money,
      listPricePln: isDiscounted ? roundedTo(50, money.pricePln * dice.between(1.04, 1.18)) : null,
      agentCommissionPercent: agents.has(userId) ? dice.pick([0, 1.5, 2, 2.5, 3]) : null,
      ...location,
      ...address,
      isExactLocation: !areHidden[index],
      images: JSON.stringify(samplePictures(dice, facts.propertyType)),
      floorPlanUrl: index % 3 === 1 && facts.propertyType !== 'PLOT' ? sampleFloorPlan(dice) : null,
      views: dice.whole(12, 900),
    })
  })
  addLegalChecks({ db }, dice, now)
}

function ownerOf(dice: SeededRandom, index: number): number {
  if (index < 14) return SELLER
  if (index < 44) return AGENT
  if (index < 50) return PARTNER
  return dice.whole(8, 60)
}

export function factsOf(dice: SeededRandom, propertyType: ListingRow['propertyType'], isRent: boolean) {
  const isFlat = propertyType === 'FLAT'
  const isHouse = propertyType === 'HOUSE'
  const isPlot = propertyType === 'PLOT'
  const area = {
    FLAT: () => dice.whole(24, 105),
    HOUSE: () => dice.whole(90, 240),
    PLOT: () => dice.whole(5, 30) * 100,
    PREMISES: () => dice.whole(28, 220),
  }[propertyType]()
  const totalFloors = isPlot ? null : isHouse ? dice.whole(1, 2) : dice.whole(2, 12)
  const inBuilding = (share: number) => !isPlot && dice.chance(share)
  const condition = isPlot || isRent ? 'READY' : dice.pick(['READY', 'READY', 'READY', 'DEVELOPER', 'TO_RENOVATION'])
  const [oldest, newest] = { READY: [1955, 2022], DEVELOPER: [2023, 2026], TO_RENOVATION: [1925, 1988] }[condition]!
  return {
    propertyType,
    transactionType: isRent ? 'RENT' : 'SELL',
    condition,
    heating: isPlot
      ? null
      : dice.pick(
          isHouse ? ['Gazowe', 'Pompa Ciepła', 'Węglowe/Pellet'] : ['Miejskie', 'Miejskie', 'Gazowe', 'Elektryczne'],
        ),
    area,
    plotArea: isPlot ? area : isHouse ? dice.whole(3, 14) * 100 : null,
    rooms: isPlot ? null : Math.max(1, Math.min(isHouse ? 7 : 5, Math.round(area / (isHouse ? 30 : 21)))),
    floor: isFlat || propertyType === 'PREMISES' ? dice.whole(0, Math.min(totalFloors ?? 0, isFlat ? 12 : 2)) : null,
    totalFloors,
    yearBuilt: isPlot ? null : dice.whole(oldest!, newest!),
    hasBalcony: isFlat && dice.chance(0.65),
    hasParking: inBuilding(0.5),
    hasElevator: !isHouse && (totalFloors ?? 0) > 4,
    hasStorage: inBuilding(0.5),
    hasGarden: isHouse && dice.chance(0.85),
    isTwoLevel: inBuilding(0.1),
    isFurnished: condition === 'READY' && inBuilding(0.5),
    petsAllowed: inBuilding(0.5),
    airConditioning: inBuilding(0.2),
  }
}

/** With a `rate`, the price is in euros. */
export function priceOf(dice: SeededRandom, facts: ReturnType<typeof factsOf>, place: Place, rate: number | false) {
  const isRent = facts.transactionType === 'RENT'
  const share = facts.propertyType === 'PLOT' ? 0.04 : 1
  const perMetre = isRent ? dice.between(45, 90) : share * place.pricePerMetre * dice.between(0.76, 1.24)
  const inPln = roundedTo(isRent ? 50 : 5000, facts.area * perMetre)
  const price = rate ? roundedTo(isRent ? 10 : 1000, inPln / rate) : inPln
  const monthlyFee = facts.propertyType === 'FLAT' ? facts.area * dice.between(8, 14) : null
  return {
    price,
    priceCurrency: rate ? 'EUR' : 'PLN',
    pricePln: rate ? Math.round(price * rate) : price,
    adminFee: monthlyFee && roundedTo(10, monthlyFee),
    deposit: isRent ? price : null,
  }
}

const roundedTo = (step: number, amount: number) => Math.max(step, Math.round(amount / step) * step)

const STREETS = [
  ...['Lipowa', 'Słoneczna', 'Jaśminowa', 'Klonowa', 'Miodowa', 'Wiosenna', 'Żurawia', 'Polna', 'Wrzosowa'],
  ...['Ogrodowa', 'Cicha', 'Rumiankowa', 'Orzechowa', 'Piaskowa', 'Srebrna', 'Bukowa', 'Zielna', 'Jagodowa'],
]

export function addressOf(dice: SeededRandom, place: Place, propertyType: string) {
  if (place.localityCountryCode !== 'PL') return {}
  const buildingNumber = String(dice.whole(1, 90))
  const street = dice.pick(STREETS)
  if (propertyType === 'PLOT') return { street: `ul. ${street}` }
  return {
    street: `ul. ${street} ${buildingNumber}`,
    buildingNumber,
    apartmentNumber: propertyType === 'FLAT' ? String(dice.whole(1, 80)) : null,
  }
}

/** Five publications today, the others in the last four weeks. */
function timesOfOpenOnes(dice: SeededRandom, now: number): number[] {
  const { hour, minute } = readWarsawClock(now)
  const sinceMidnight = hour * HOUR + minute * MINUTE
  const today = [0.01, 0.1, 0.3, 0.5, 0.8].map(share => now - Math.round(share * sinceMidnight))
  const earlier = Array.from({ length: 335 }, () => now - Math.round(dice.between(sinceMidnight + HOUR, 28 * DAY)))
  return dice.shuffle([...today, ...earlier])
}

function publicationOf(dice: SeededRandom, state: SampleState, now: number, openTimes: number[]): number | null {
  if (state === 'ACTIVE') return openTimes.pop()!
  if (state === 'WAITING' || state === 'REJECTED') return null
  const daysAgo = state === 'EXPIRED' ? PUBLICATION_DAYS + dice.between(1, 30) : dice.between(8, 25)
  return now - Math.round(daysAgo * DAY)
}

function addLegalChecks({ db }: Pick<Service, 'db'>, dice: SeededRandom, now: number): void {
  const flats = db.all<{ id: number }>(
    "SELECT id FROM listings WHERE propertyType = 'FLAT' AND state = 'ACTIVE' AND localityCountryCode = 'PL' ORDER BY id LIMIT 8",
  )
  const statuses = ['VERIFIED', 'PENDING', 'REJECTED', 'VERIFIED', 'PENDING', 'VERIFIED', 'PENDING', 'VERIFIED']
  flats.forEach(({ id }, index) => {
    const status = statuses[index]!
    const submittedAt = now - (index + 1) * 7 * HOUR
    const isReviewed = status !== 'PENDING'
    db.update('listings', id, {
      landRegistryNumber: `WA4M/${String(dice.whole(10_000, 999_999)).padStart(8, '0')}/${index}`,
    })
    db.insert('legalChecks', {
      listingId: id,
      status,
      ownerNote: index === 1 ? 'Księga obejmuje też komórkę lokatorską.' : null,
      submittedAt,
      reviewedAt: isReviewed ? submittedAt + 3 * HOUR : null,
      reviewedByName: isReviewed ? 'Adam Wrona' : null,
      reasonCode: status === 'REJECTED' ? 'KW_NUMBER_MISMATCH' : null,
      reasonText: status === 'REJECTED' ? 'Numer księgi dotyczy innego lokalu.' : null,
    })
  })
}
