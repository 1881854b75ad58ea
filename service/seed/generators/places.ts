import { towns } from '@/platform/location/gazetteer'

import { CITIES, type CityName, type Point, distanceKm } from '../../listings/places'
import { type SeededRandom } from './seededRandom'

export interface Place {
  city: string
  district: string
  localityCountry: string
  localityCountryCode: string
  lat: number
  lng: number
  /** In PLN, for sale. */
  pricePerMetre: number
}

const SAMPLE_CITIES: Record<CityName, { listings: number; pricePerMetre: number }> = {
  Warszawa: { listings: 90, pricePerMetre: 16_500 },
  Kraków: { listings: 50, pricePerMetre: 13_000 },
  Wrocław: { listings: 40, pricePerMetre: 13_000 },
  Poznań: { listings: 35, pricePerMetre: 13_000 },
  Łódź: { listings: 25, pricePerMetre: 8500 },
  Lublin: { listings: 15, pricePerMetre: 12_000 },
  Gdańsk: { listings: 35, pricePerMetre: 12_000 },
  Gdynia: { listings: 15, pricePerMetre: 12_000 },
  Sopot: { listings: 10, pricePerMetre: 12_000 },
  Katowice: { listings: 20, pricePerMetre: 12_000 },
  Rybnik: { listings: 8, pricePerMetre: 12_000 },
  Białystok: { listings: 12, pricePerMetre: 12_000 },
  Zamość: { listings: 8, pricePerMetre: 12_000 },
}

const TOWNS = [
  ...['Pruszków', 'Piaseczno', 'Legionowo', 'Otwock', 'Marki', 'Ząbki', 'Piastów', 'Raszyn', 'Konstancin-Jeziorna'],
  ...['Józefów', 'Sulejówek', 'Wołomin', 'Łomianki', 'Milanówek', 'Brwinów', 'Nadarzyn', 'Wieliczka', 'Skawina'],
  ...['Zielonki', 'Mogilany', 'Toruń', 'Rzeszów', 'Zakopane', 'Kazimierz Dolny', 'Hel', 'Karpacz', 'Mikołajki'],
  ...['Berlin', 'Praha', 'Bratislava', 'Madrid', 'Lisboa', 'London', 'Paris', 'Roma'],
]

const USUAL_PRICE = 12_000
const KM_PER_DEGREE = 111.2

/** Coastline of the bay from north to south, because everything east of it is water. */
const COAST: readonly Point[] = [
  [54.6, 18.51],
  [54.555, 18.545],
  [54.52, 18.55],
  [54.48, 18.56],
  [54.445, 18.572],
  [54.42, 18.6],
  [54.408, 18.64],
  [54.385, 18.7],
  [54.365, 18.76],
]

/** Locations of the sample listings. Each pin matches its city and district. */
export function samplePlaces(dice: SeededRandom): Place[] {
  const inCities = CITIES.flatMap(city => {
    const { listings, pricePerMetre } = SAMPLE_CITIES[city.name]
    const districts = districtsOf(city.name)
    return Array.from({ length: listings }, (_, index) => {
      const district = districts[index % districts.length]!
      return { ...inPoland(city.name, district.name, pointIn(dice, district)), pricePerMetre }
    })
  })
  const elsewhere = [1, 2].map(() => inPoland('Reszta kraju', 'Ogólna', pointNear(dice, [52, 19], 1)))
  const inTowns = TOWNS.map(wanted => {
    const { name, latitude, longitude, country, isoCountryCode } = towns.find(({ name }) => name === wanted)!
    return {
      ...inPoland(name, 'Inny obszar', pointNear(dice, [latitude, longitude], 1)),
      localityCountry: country,
      localityCountryCode: isoCountryCode,
    }
  })
  return [...inCities, ...elsewhere, ...inTowns]
}

export function placeIn(dice: SeededRandom, name: CityName): Place {
  const district = dice.pick(districtsOf(name))
  const { pricePerMetre } = SAMPLE_CITIES[name]
  return { ...inPoland(name, district.name, pointIn(dice, district)), pricePerMetre }
}

const inPoland = (city: string, district: string, [lat, lng]: Point): Place => ({
  city,
  district,
  lat,
  lng,
  localityCountry: 'Polska',
  localityCountryCode: 'PL',
  pricePerMetre: USUAL_PRICE,
})

interface District {
  name: string
  at: Point
  /** Within this radius, no other place is nearer than this district. */
  radiusKm: number
}

const spots = towns.flatMap(town =>
  (town.districts.length > 0 ? town.districts : [town]).map(({ name, latitude, longitude }) => ({
    town: town.name,
    name,
    at: [latitude, longitude] as const,
  })),
)

const knownDistricts = new Map<CityName, District[]>()

function districtsOf(city: CityName): District[] {
  const known = knownDistricts.get(city)
  if (known) return known
  const districts = spots
    .filter(({ town }) => town === city)
    .map(({ name, at }) => {
      const distances = spots.map(spot => distanceKm(at, spot.at)).filter(distance => distance > 0)
      return { name, at, radiusKm: 0.49 * Math.min(...distances) }
    })
  knownDistricts.set(city, districts)
  return districts
}

function pointIn(dice: SeededRandom, { at, radiusKm }: District): Point {
  for (;;) {
    const point = pointNear(dice, at, radiusKm)
    if (!isAtSea(point)) return point
  }
}

/** Returns a point, evenly distributed in the circle. */
function pointNear(dice: SeededRandom, [lat, lng]: Point, radiusKm: number): Point {
  const distance = (radiusKm * Math.sqrt(dice.next())) / KM_PER_DEGREE
  const bearing = dice.between(0, 2 * Math.PI)
  const east = (distance * Math.sin(bearing)) / Math.cos((lat * Math.PI) / 180)
  return [rounded(lat + distance * Math.cos(bearing)), rounded(lng + east)]
}

const rounded = (degrees: number) => Math.round(degrees * 1e6) / 1e6

function isAtSea([lat, lng]: Point): boolean {
  const south = COAST.findIndex(([coastLat]) => coastLat <= lat)
  const [north, end] = [COAST[south - 1], COAST[south]]
  if (!north || !end || lng > 18.9) return false
  const share = (north[0] - lat) / (north[0] - end[0])
  return lng > north[1] + share * (end[1] - north[1])
}
