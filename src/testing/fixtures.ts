import { type JsonRecord } from '@/core/read'
import { type Deal, type DealMessage, readDealMessage, readDeals } from '@/domain/deals'
import { type Listing, readListing } from '@/domain/listing'
import { type ContactThread, readContactThread } from '@/domain/messages'

// Sample records for tests and benchmarks. `makeSample…` returns JSON as the service sends it, `make…` the app's
// record.

/** User ids of the two sides in all samples. */
export const BUYER = 4
export const SELLER = 2

const places = [
  { city: 'Warszawa', district: 'Mokotów', lat: 52.193, lng: 21.034 },
  { city: 'Kraków', district: 'Krowodrza', lat: 50.073, lng: 19.925 },
  { city: 'Gdańsk', district: 'Oliwa', lat: 54.409, lng: 18.562 },
  { city: 'Pruszków', district: 'Inny obszar', lat: 52.17, lng: 20.81 },
]

/** A listing whose values depend on its id. */
export function makeSampleOffer(id: number, fields: JsonRecord = {}): JsonRecord {
  const { city, district, lat, lng } = places[id % places.length]!
  const price = 300_000 + (id % 900) * 1000
  return {
    id,
    userId: 1 + (id % 500),
    userName: 'Anna Nowak',
    companyName: null,
    user: { id: 1 + (id % 500), role: 'PRIVATE', isPartner: false },
    title: `Mieszkanie z balkonem, ${city} ${district}`,
    description: 'Jasne mieszkanie w spokojnej okolicy, blisko parku, szkoły i przystanku. '.repeat(6),
    status: 'ACTIVE',
    createdAt: '2025-03-01T10:00:00.000Z',
    publishedAt: '2025-03-02T10:00:00.000Z',
    updatedAt: '2025-03-02T10:00:00.000Z',
    expiresAt: '2099-04-01T10:00:00.000Z',
    transactionType: 'SELL',
    propertyType: 'FLAT',
    condition: 'READY',
    heating: 'Miejskie',
    area: 35 + (id % 80),
    plotArea: null,
    rooms: 1 + (id % 5),
    floor: id % 8,
    totalFloors: 8,
    yearBuilt: 1960 + (id % 60),
    hasBalcony: true,
    hasParking: id % 2 === 0,
    hasElevator: true,
    hasStorage: false,
    hasGarden: false,
    isTwoLevel: false,
    isFurnished: id % 3 === 0,
    petsAllowed: true,
    airConditioning: false,
    price,
    priceAmount: price,
    priceCurrency: 'PLN',
    pricePln: price,
    isDiscounted: false,
    priceDiscountPercent: 0,
    listPricePln: null,
    adminFee: 650,
    deposit: null,
    agentCommissionPercent: null,
    city,
    district,
    localityCountry: 'Polska',
    localityCountryCode: 'PL',
    street: 'Długa 5',
    lat: lat + (id % 100) / 5000,
    lng: lng + (id % 70) / 5000,
    isExactLocation: id % 3 !== 0,
    images: [`/uploads/listing-${id}-1.jpg`, `/uploads/listing-${id}-2.jpg`],
    floorPlanUrl: null,
    videoUrl: null,
    views: id % 1000,
    isLegalSafeVerified: false,
    ...fields,
  }
}

export const makeListing = (fields?: JsonRecord): Listing => readListing(makeSampleOffer(1, fields))!

export const makeSampleDeal = (fields: JsonRecord = {}): JsonRecord => ({
  id: 7,
  status: 'INITIATED',
  acceptedBidId: null,
  title: 'Mieszkanie z balkonem',
  offerId: 1,
  offer: { id: 1, userId: SELLER, title: 'Mieszkanie z balkonem', city: 'Warszawa', district: 'Mokotów', rooms: 3 },
  buyerId: BUYER,
  sellerId: SELLER,
  buyer: { id: BUYER, name: 'Anna Nowak', image: null },
  seller: { id: SELLER, name: 'Jan Kowalski', image: '/uploads/jan.jpg' },
  unread: 0,
  lastMessage: null,
  updatedAt: '2025-03-05T10:00:00.000Z',
  time: '5 mar',
  ...fields,
})

export const makeDeal = (fields?: JsonRecord, viewerId = BUYER): Deal =>
  readDeals([makeSampleDeal(fields)], viewerId)![0]!

/** Each message is a minute later than the one with the previous id. */
export const makeSampleMessage = (
  id: number,
  senderId: number,
  content: string,
  fields: JsonRecord = {},
): JsonRecord => ({
  id,
  senderId,
  content,
  createdAt: new Date(Date.UTC(2025, 2, 5, 10, id)).toISOString(),
  isRead: false,
  ...fields,
})

export const makeDealMessage = (...message: Parameters<typeof makeSampleMessage>): DealMessage =>
  readDealMessage(makeSampleMessage(...message))!

/** The text of a message that carries a step of the negotiation. */
export const makeEventText = (entity: 'BID' | 'APPOINTMENT', action: string, fields: JsonRecord = {}): string =>
  `[[DEAL_EVENT]]${JSON.stringify({
    entity,
    action,
    ...(entity === 'BID' ? { amount: 480_000, bidId: 1 } : { proposedDate: '2030-05-01T10:00:00Z', appointmentId: 1 }),
    ...fields,
  })}`

export const makeSampleThread = (fields: JsonRecord = {}): JsonRecord => ({
  id: 12,
  peerUserId: SELLER,
  peerUserName: 'Jan Kowalski',
  peer: { id: SELLER, name: 'Jan Kowalski', image: '/uploads/jan.jpg' },
  lastMessage: 'Dzień dobry',
  unread: 0,
  ...fields,
})

export const makeThread = (fields?: JsonRecord): ContactThread => readContactThread(makeSampleThread(fields))!
