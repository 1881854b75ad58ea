import { comparePolish } from './polishOrder'
import { namesPlace, normalizeLocationMatch } from './text'

/** Stored as the city of all places outside the strict cities; their town or village is the district. */
export const REST_OF_COUNTRY_CITY = 'Reszta kraju'
/** The district under `REST_OF_COUNTRY_CITY` if the town is unknown. */
export const UNKNOWN_LOCALITY = 'Ogólna'
/** Placeholder that the service stores as the district of a town. */
export const SERVICE_DISTRICT = 'Inny obszar'

// prettier-ignore
const DISTRICTS_BY_CITY = {
  Warszawa: [
    'Bemowo', 'Białołęka', 'Bielany', 'Mokotów', 'Ochota', 'Praga-Południe', 'Praga-Północ', 'Rembertów',
    'Śródmieście', 'Targówek', 'Ursus', 'Ursynów', 'Wawer', 'Wesoła', 'Wilanów', 'Włochy', 'Wola', 'Żoliborz',
  ],
  Kraków: [
    'Stare Miasto', 'Grzegórzki', 'Prądnik Czerwony', 'Prądnik Biały', 'Krowodrza', 'Bronowice', 'Zwierzyniec',
    'Dębniki', 'Łagiewniki-Borek Fałęcki', 'Swoszowice', 'Podgórze Duchackie', 'Bieżanów-Prokocim', 'Podgórze',
    'Czyżyny', 'Mistrzejowice', 'Bieńczyce', 'Wzgórza Krzesławickie', 'Nowa Huta',
  ],
  Wrocław: ['Stare Miasto', 'Śródmieście', 'Krzyki', 'Fabryczna', 'Psie Pole'],
  Poznań: ['Stare Miasto', 'Nowe Miasto', 'Jeżyce', 'Grunwald', 'Wilda'],
  Łódź: ['Bałuty', 'Górna', 'Polesie', 'Śródmieście', 'Widzew'],
  Lublin: [
    'Śródmieście', 'Czechów Północny', 'Czechów Południowy', 'Czuby Północne', 'Czuby Południowe', 'LSM', 'Rury',
    'Kalinowszczyzna', 'Tatary', 'Bronowice', 'Dziesiąta', 'Wrotków', 'Sławinek', 'Sławin', 'Węglin Północny',
    'Węglin Południowy', 'Ponikwoda', 'Hajdów-Zadębie', 'Za Cukrownią', 'Abramowice',
  ],
  Gdańsk: [
    'Śródmieście', 'Wrzeszcz Górny', 'Wrzeszcz Dolny', 'Oliwa', 'Przymorze Małe', 'Przymorze Wielkie',
    'Zaspa-Młyniec', 'Zaspa-Rozstaje', 'Jasień', 'Chełm', 'Ujeścisko-Łostowice', 'Piecki-Migowo', 'Osowa',
    'Brzeźno', 'Nowy Port', 'Orunia-Św. Wojciech-Lipce', 'Stogi', 'Żabianka-Wejhera-Jelitkowo-Tysiąclecia',
  ],
  Gdynia: [
    'Śródmieście', 'Orłowo', 'Redłowo', 'Wzgórze Św. Maksymiliana', 'Działki Leśne', 'Grabówek', 'Chylonia',
    'Oksywie', 'Obłuże', 'Karwiny', 'Dąbrowa', 'Wielki Kack', 'Mały Kack', 'Pogórze', 'Cisowa', 'Leszczynki',
  ],
  Sopot: [
    'Dolny Sopot', 'Górny Sopot', 'Kamienny Potok', 'Brodwino', 'Karlikowo', 'Przylesie', 'Sopot Wyścigi',
  ],
  Katowice: [
    'Śródmieście', 'Załęże', 'Załęska Hałda-Brynów', 'Osiedle Tysiąclecia', 'Koszutka', 'Bogucice', 'Dąb',
    'Ligota-Panewniki', 'Piotrowice-Ochojec', 'Giszowiec', 'Szopienice-Burowiec', 'Murcki',
    'Wełnowiec-Józefowiec', 'Janów-Nikiszowiec',
  ],
  Rybnik: [
    'Śródmieście', 'Boguszowice Osiedle', 'Boguszowice Stare', 'Chwałęcice', 'Chwałowice', 'Golejów',
    'Gotartowice', 'Kamień', 'Kłokocin', 'Ligota-Ligocka Kuźnia', 'Meksyk', 'Niedobczyce', 'Niewiadom', 'Ochojec',
    'Orzepowice', 'Paruszowiec-Piaski', 'Popielów', 'Radziejów', 'Rybnicka Kuźnia', 'Smolna', 'Stodoły',
    'Wielopole', 'Zamysłów', 'Zebrzydowice',
  ],
  Białystok: [
    'Centrum', 'Białostoczek', 'Bojary', 'Dziesięciny I', 'Dziesięciny II', 'Antoniuk', 'Piaski', 'Przydworcowe',
    'Sienkiewicza', 'Młodych', 'Starosielce', 'Nowe Miasto', 'Wysoki Stoczek', 'Zielone Wzgórza', 'Słoneczny Stok',
    'Leśna Dolina', 'Bacieczki', 'Jaroszówka', 'Dojlidy', 'Skorupy', 'Zawady',
  ],
  Zamość: [
    'Stare Miasto', 'Nowe Miasto', 'Planty', 'Janowice', 'Karolówka', 'Promyk', 'Powiatowa', 'Rataja', 'Zamczysko',
    'Słoneczny Stok',
  ],
  [REST_OF_COUNTRY_CITY]: [],
}

Object.values(DISTRICTS_BY_CITY).forEach(Object.freeze)

/** The districts of each strict city, in the order in which they are offered; the first one is the default. */
export const STRICT_CITY_DISTRICTS: Readonly<Record<string, readonly string[]>> = Object.freeze(DISTRICTS_BY_CITY)
export const STRICT_CITIES: readonly string[] = Object.freeze(Object.keys(DISTRICTS_BY_CITY))
export const METRO_STRICT_CITIES: readonly string[] = Object.freeze(
  STRICT_CITIES.filter(city => city !== REST_OF_COUNTRY_CITY),
)

// If a text names two cities, the first match in this list wins.
const CITY_BY_FRAGMENT = [
  ['warszawa', 'Warszawa'],
  ['warsaw', 'Warszawa'],
  ['krakow', 'Kraków'],
  ['cracow', 'Kraków'],
  ['lodz', 'Łódź'],
  ['wroclaw', 'Wrocław'],
  ['poznan', 'Poznań'],
  ['lublin', 'Lublin'],
  ['zamosc', 'Zamość'],
  ['gdansk', 'Gdańsk'],
  ['gdynia', 'Gdynia'],
  ['sopot', 'Sopot'],
  ['katowice', 'Katowice'],
  ['rybnik', 'Rybnik'],
  ['bialystok', 'Białystok'],
] as const

const ADMINISTRATIVE_WORDS = ['powiat', 'gmina', 'wojewodztwo']

/** Villages that geocoders report only as a street of the city beside them. */
const KNOWN_STANDALONE_LOCALITIES = new Set(['sitaniec', 'skaraszewice', 'labunie', 'niemirow', 'radecznica', 'sitno'])

const strictCityNames = new Set(STRICT_CITIES)
const foldedDistricts = new Map(
  STRICT_CITIES.map(city => [city, new Set(STRICT_CITY_DISTRICTS[city]?.map(normalizeLocationMatch))]),
)
const foldedCitiesAndDistricts = new Set([
  ...METRO_STRICT_CITIES.map(normalizeLocationMatch),
  ...[...foldedDistricts.values()].flatMap(districts => [...districts]),
])

/** Case-sensitive; true for `REST_OF_COUNTRY_CITY`, too. */
export const isStrictCityName = (name: string): boolean => strictCityNames.has(name)

export const isStrictCityDistrictName = (city: string, name: unknown): boolean =>
  foldedDistricts.get(city)?.has(normalizeLocationMatch(name)) ?? false

/** In alphabetical order; empty for a city without known districts. */
export function getStrictDistrictsForCity(city: string): string[] {
  const wanted = normalizeLocationMatch(city)
  const name = STRICT_CITIES.find(known => normalizeLocationMatch(known) === wanted) ?? ''
  return [...(STRICT_CITY_DISTRICTS[name] ?? [])].sort(comparePolish)
}

export const strictCitiesWithDistrict = (name: unknown): string[] =>
  METRO_STRICT_CITIES.filter(city => isStrictCityDistrictName(city, name))

/** Whether a text names a county, a municipality or a province, and so no town. */
export function hasAdministrativeWord(text: unknown): boolean {
  const folded = normalizeLocationMatch(text)
  return ADMINISTRATIVE_WORDS.some(word => folded.includes(word))
}

export function detectStrictCityFromGeocodeText(text: unknown): string | null {
  if (hasAdministrativeWord(text)) return null
  const folded = normalizeLocationMatch(text)
  return CITY_BY_FRAGMENT.find(([fragment]) => folded.includes(fragment))?.[1] ?? null
}

/** Whether a text has a strict city's name only inside of another word, as "Kłodzko" and "Pruszcz Gdański" do. */
export const resemblesStrictCity = (text: unknown): boolean =>
  detectStrictCityFromGeocodeText(text) !== null &&
  !CITY_BY_FRAGMENT.some(([fragment]) => namesPlace(normalizeLocationMatch(text), fragment))

export function isLikelyStandaloneVillage(name: unknown): boolean {
  const folded = normalizeLocationMatch(name)
  return folded !== '' && !foldedCitiesAndDistricts.has(folded)
}

export const isKnownStandaloneLocality = (name: unknown): boolean =>
  KNOWN_STANDALONE_LOCALITIES.has(normalizeLocationMatch(name))
