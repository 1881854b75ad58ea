import { CITIES, type CityName, type Point, distanceKm } from '../listings/places'
import { type Dice } from './dice'

export interface Place {
  city: string
  district: string
  localityCountry: string
  localityCountryCode: string
  lat: number
  lng: number
  /** PLN, for sale. */
  pricePerMetre: number
}

const list = (names: string) => names.split('; ')

const SAMPLE_CITIES: Record<CityName, { listings: number; pricePerMetre: number; districts: readonly string[] }> = {
  Warszawa: {
    listings: 90,
    pricePerMetre: 16500,
    districts: list(
      'Bemowo; Białołęka; Bielany; Mokotów; Ochota; Praga-Południe; Praga-Północ; Rembertów; Śródmieście; Targówek; Ursus; Ursynów; Wawer; Wesoła; Wilanów; Włochy; Wola; Żoliborz',
    ),
  },
  Kraków: {
    listings: 50,
    pricePerMetre: 13000,
    districts: list(
      'Stare Miasto; Grzegórzki; Prądnik Czerwony; Prądnik Biały; Krowodrza; Bronowice; Zwierzyniec; Dębniki; Łagiewniki-Borek Fałęcki; Swoszowice; Podgórze Duchackie; Bieżanów-Prokocim; Podgórze; Czyżyny; Mistrzejowice; Bieńczyce; Wzgórza Krzesławickie; Nowa Huta',
    ),
  },
  Wrocław: {
    listings: 40,
    pricePerMetre: 13000,
    districts: list('Stare Miasto; Śródmieście; Krzyki; Fabryczna; Psie Pole'),
  },
  Poznań: { listings: 35, pricePerMetre: 13000, districts: list('Stare Miasto; Nowe Miasto; Jeżyce; Grunwald; Wilda') },
  Łódź: { listings: 25, pricePerMetre: 8500, districts: list('Bałuty; Górna; Polesie; Śródmieście; Widzew') },
  Lublin: {
    listings: 15,
    pricePerMetre: 12000,
    districts: list(
      'Śródmieście; Czechów Północny; Czechów Południowy; Czuby Północne; Czuby Południowe; LSM; Rury; Kalinowszczyzna; Tatary; Bronowice; Dziesiąta; Wrotków; Sławinek; Sławin; Węglin Północny; Węglin Południowy; Ponikwoda; Hajdów-Zadębie; Za Cukrownią; Abramowice',
    ),
  },
  Gdańsk: {
    listings: 35,
    pricePerMetre: 12000,
    districts: list(
      'Śródmieście; Wrzeszcz Górny; Wrzeszcz Dolny; Oliwa; Przymorze Małe; Przymorze Wielkie; Zaspa-Młyniec; Zaspa-Rozstaje; Jasień; Chełm; Ujeścisko-Łostowice; Piecki-Migowo; Osowa; Brzeźno; Nowy Port; Orunia-Św. Wojciech-Lipce; Stogi; Żabianka-Wejhera-Jelitkowo-Tysiąclecia',
    ),
  },
  Gdynia: {
    listings: 15,
    pricePerMetre: 12000,
    districts: list(
      'Śródmieście; Orłowo; Redłowo; Wzgórze Św. Maksymiliana; Działki Leśne; Grabówek; Chylonia; Oksywie; Obłuże; Karwiny; Dąbrowa; Wielki Kack; Mały Kack; Pogórze; Cisowa; Leszczynki',
    ),
  },
  Sopot: {
    listings: 10,
    pricePerMetre: 12000,
    districts: list('Dolny Sopot; Górny Sopot; Kamienny Potok; Brodwino; Karlikowo; Przylesie; Sopot Wyścigi'),
  },
  Katowice: {
    listings: 20,
    pricePerMetre: 12000,
    districts: list(
      'Śródmieście; Załęże; Załęska Hałda-Brynów; Osiedle Tysiąclecia; Koszutka; Bogucice; Dąb; Ligota-Panewniki; Piotrowice-Ochojec; Giszowiec; Szopienice-Burowiec; Murcki; Wełnowiec-Józefowiec; Janów-Nikiszowiec',
    ),
  },
  Rybnik: {
    listings: 8,
    pricePerMetre: 12000,
    districts: list(
      'Śródmieście; Boguszowice Osiedle; Boguszowice Stare; Chwałęcice; Chwałowice; Golejów; Gotartowice; Kamień; Kłokocin; Ligota-Ligocka Kuźnia; Meksyk; Niedobczyce; Niewiadom; Ochojec; Orzepowice; Paruszowiec-Piaski; Popielów; Radziejów; Rybnicka Kuźnia; Smolna; Stodoły; Wielopole; Zamysłów; Zebrzydowice',
    ),
  },
  Białystok: {
    listings: 12,
    pricePerMetre: 12000,
    districts: list(
      'Centrum; Białostoczek; Bojary; Dziesięciny I; Dziesięciny II; Antoniuk; Piaski; Przydworcowe; Sienkiewicza; Młodych; Starosielce; Nowe Miasto; Wysoki Stoczek; Zielone Wzgórza; Słoneczny Stok; Leśna Dolina; Bacieczki; Jaroszówka; Dojlidy; Skorupy; Zawady',
    ),
  },
  Zamość: {
    listings: 8,
    pricePerMetre: 12000,
    districts: list(
      'Stare Miasto; Nowe Miasto; Planty; Janowice; Karolówka; Promyk; Powiatowa; Rataja; Zamczysko; Słoneczny Stok',
    ),
  },
}

const SATELLITE_TOWNS: readonly { name: string; at: Point; radiusKm: number }[] = [
  { name: 'Pruszków', at: [52.161, 20.812], radiusKm: 7 },
  { name: 'Piaseczno', at: [52.081, 21.024], radiusKm: 7 },
  { name: 'Legionowo', at: [52.401, 20.926], radiusKm: 6 },
  { name: 'Otwock', at: [52.105, 21.261], radiusKm: 7 },
  { name: 'Marki', at: [52.321, 21.106], radiusKm: 5 },
  { name: 'Ząbki', at: [52.292, 21.111], radiusKm: 4 },
  { name: 'Piastów', at: [52.184, 20.839], radiusKm: 4 },
  { name: 'Raszyn', at: [52.156, 20.882], radiusKm: 5 },
  { name: 'Konstancin-Jeziorna', at: [52.091, 21.117], radiusKm: 6 },
  { name: 'Józefów', at: [52.137, 21.236], radiusKm: 5 },
  { name: 'Sulejówek', at: [52.244, 21.269], radiusKm: 4 },
  { name: 'Wołomin', at: [52.348, 21.242], radiusKm: 6 },
  { name: 'Łomianki', at: [52.335, 20.896], radiusKm: 4 },
  { name: 'Milanówek', at: [52.118, 20.671], radiusKm: 4 },
  { name: 'Brwinów', at: [52.142, 20.699], radiusKm: 4 },
  { name: 'Nadarzyn', at: [52.095, 20.817], radiusKm: 5 },
  { name: 'Wieliczka', at: [49.987, 20.065], radiusKm: 7 },
  { name: 'Skawina', at: [49.976, 19.828], radiusKm: 6 },
  { name: 'Zielonki', at: [50.115, 19.932], radiusKm: 5 },
  { name: 'Mogilany', at: [49.938, 19.889], radiusKm: 5 },
]

const OTHER_TOWNS: readonly { name: string; at: Point }[] = [
  { name: 'Toruń', at: [53.013, 18.598] },
  { name: 'Rzeszów', at: [50.041, 21.999] },
  { name: 'Zakopane', at: [49.299, 19.949] },
  { name: 'Kazimierz Dolny', at: [51.322, 21.946] },
  { name: 'Hel', at: [54.608, 18.801] },
  { name: 'Karpacz', at: [50.776, 15.755] },
  { name: 'Mikołajki', at: [53.802, 21.571] },
]

const ABROAD: readonly { name: string; at: Point; country: string; code: string }[] = [
  { name: 'Berlin', at: [52.52, 13.405], country: 'Niemcy', code: 'DE' },
  { name: 'Praha', at: [50.076, 14.438], country: 'Czechy', code: 'CZ' },
  { name: 'Bratislava', at: [48.149, 17.108], country: 'Słowacja', code: 'SK' },
  { name: 'Madrid', at: [40.417, -3.704], country: 'Hiszpania', code: 'ES' },
  { name: 'Lisboa', at: [38.722, -9.139], country: 'Portugalia', code: 'PT' },
  { name: 'London', at: [51.507, -0.128], country: 'Wielka Brytania', code: 'GB' },
  { name: 'Paris', at: [48.857, 2.352], country: 'Francja', code: 'FR' },
  { name: 'Roma', at: [41.903, 12.496], country: 'Włochy', code: 'IT' },
]

const USUAL_PRICE = 12_000
const KM_PER_DEGREE = 111.2

/** The coast of the bay from north to south: what lies east of it is water. */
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

/** Where the sample listings lie: each pin says the same as its text. */
export function samplePlaces(dice: Dice): Place[] {
  const inCities = CITIES.flatMap(city => {
    const { listings, pricePerMetre, districts } = SAMPLE_CITIES[city.name]
    return Array.from({ length: listings }, (_, index) => ({
      ...inPoland(city.name, districts[index % districts.length]!, pointInCity(dice, city)),
      pricePerMetre,
    }))
  })
  const inTowns = [...SATELLITE_TOWNS, ...OTHER_TOWNS].map(({ name, at }) =>
    inPoland(name, 'Inny obszar', pointNear(dice, at, 1)),
  )
  const elsewhere = [1, 2].map(() => inPoland('Reszta kraju', 'Ogólna', pointNear(dice, [52, 19], 1)))
  const abroad = ABROAD.map(({ name, at, country, code }) => ({
    ...inPoland(name, 'Inny obszar', pointNear(dice, at, 1)),
    localityCountry: country,
    localityCountryCode: code,
  }))
  return [...inCities, ...inTowns, ...elsewhere, ...abroad]
}

export function placeIn(dice: Dice, name: CityName): Place {
  const { pricePerMetre, districts } = SAMPLE_CITIES[name]
  const city = CITIES.find(each => each.name === name)!
  return { ...inPoland(name, dice.pick(districts), pointInCity(dice, city)), pricePerMetre }
}

const inPoland = (city: string, district: string, [lat, lng]: Point): Place => ({
  ...{ city, district, lat, lng },
  localityCountry: 'Polska',
  localityCountryCode: 'PL',
  pricePerMetre: USUAL_PRICE,
})

function pointInCity(dice: Dice, city: (typeof CITIES)[number]): Point {
  for (;;) {
    const point = pointNear(dice, city.at, 0.6 * city.radiusKm)
    const isNearerToAnother = CITIES.some(other => distanceKm(point, other.at) < distanceKm(point, city.at))
    const isInTown = SATELLITE_TOWNS.some(({ at, radiusKm }) => distanceKm(point, at) < radiusKm)
    if (!isNearerToAnother && !isInTown && !isAtSea(point)) return point
  }
}

/** Evenly spread over a circle. */
function pointNear(dice: Dice, [lat, lng]: Point, radiusKm: number): Point {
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
