import { type Service } from '../lib/service'
import { DAY, HOUR, iso } from '../lib/time'
import { CITIES } from '../listings/places'
import { OPEN, findListings } from '../listings/store'
import { matchingRadars } from '../radar/notifyRadars'
import { type RadarPreference, savePreference } from '../radar/preference'
import { SeededRandom } from './generators/seededRandom'
import { BUYER } from './people'

const OTHERS = Array.from({ length: 24 }, (_, index) => 31 + index)

/** Radars, the searches that led to them, and earlier notifications. */
export function addRadars({ db }: Service, now: number): void {
  const dice = new SeededRandom('radars')
  for (const userId of [BUYER, ...OTHERS]) {
    const wanted = userId === BUYER ? buyersRadar : someRadar(dice, userId)
    const savedAt = now - Math.round(dice.between(1, 40) * DAY)
    savePreference(db, wanted, savedAt)
    // The buyer's device is registered on the first sign-in.
    if (userId !== BUYER) addPhone(userId, savedAt)
    addSearch(wanted, 'radar_calibration', savedAt, wanted)
    for (let count = dice.whole(0, 4); count > 0; count--)
      addSearch(wanted, 'advanced_search', savedAt - count * dice.whole(2, 70) * HOUR, someSearch(dice, wanted))
  }
  for (const listing of findListings(db, OPEN, now))
    for (const { userId } of matchingRadars(db, listing))
      db.insert('radarNotices', { userId, listingId: listing.id, sentAt: listing.publishedAt })

  function addPhone(userId: number, registeredAt: number): void {
    const news = { notifyPriceChange: true, notifyStatusChange: true, notifyNewSimilar: true }
    const deals = { notifyDealProposals: true, notifyNegotiation: true, notifyIncludeAmounts: true }
    db.insert('devices', {
      pushToken: `sample-phone-${userId}`,
      userId,
      enabled: true,
      ...news,
      ...deals,
      registeredAt,
    })
  }

  function addSearch({ userId }: RadarPreference, source: string, searchedAt: number, fields: object): void {
    const filters = { userId, source, eventType: 'RADAR_SEARCH', searchedAt: iso(searchedAt), ...fields }
    db.insert('searchHistory', { userId, source, filters: JSON.stringify(filters), savedAt: searchedAt })
  }
}

const noFeatures = {
  requireBalcony: false,
  requireGarden: false,
  requireElevator: false,
  requireParking: false,
  requireFurnished: false,
  requireTwoLevel: false,
}

const buyersRadar: RadarPreference = {
  ...noFeatures,
  userId: BUYER,
  transactionType: 'SELL',
  propertyType: 'FLAT',
  city: 'Warszawa',
  selectedDistricts: [],
  maxPrice: 900_000,
  minArea: 40,
  minYear: null,
  requireBalcony: true,
  pushNotifications: true,
  minMatchThreshold: 80,
  lat: null,
  lng: null,
  radius: null,
}

function someRadar(dice: SeededRandom, userId: number): RadarPreference {
  const city = dice.pick(CITIES.slice(0, 8))
  const isRent = dice.chance(0.25)
  const [lat, lng] = city.at
  const area = dice.chance(0.5) ? { lat, lng, radius: dice.whole(2, 10) } : { lat: null, lng: null, radius: null }
  return {
    ...noFeatures,
    userId,
    transactionType: isRent ? 'RENT' : 'SELL',
    propertyType: dice.pick([null, 'FLAT', 'FLAT', 'HOUSE', 'PLOT', 'COMMERCIAL']),
    city: city.name,
    selectedDistricts: [],
    maxPrice: isRent ? dice.whole(5, 20) * 500 : dice.whole(8, 40) * 50_000,
    minArea: dice.pick([null, 35, 50, 70]),
    minYear: dice.pick([null, null, 1990, 2010]),
    requireBalcony: dice.chance(0.3),
    requireParking: dice.chance(0.3),
    pushNotifications: dice.chance(0.8),
    minMatchThreshold: dice.pick([100, 90, 85, 80, 75, 70, 60, 50]),
    ...area,
  }
}

const someSearch = (
  dice: SeededRandom,
  { transactionType, propertyType, city, maxPrice, minArea }: RadarPreference,
) => ({
  transactionType,
  propertyType,
  city,
  selectedDistricts: [],
  maxPrice,
  minPrice: null,
  minArea,
  maxArea: null,
  minRooms: dice.pick([null, 2, 3]),
  locationMode: 'CITY',
  mapBounds: null,
})
