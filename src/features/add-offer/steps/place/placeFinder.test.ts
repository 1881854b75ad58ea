import { act, renderHook } from '@testing-library/react-native'

import { dropDialogs, useCurrentDialog } from '@/core/dialog'
import { isPinRight, type Position } from '@/domain/places'
import { type GeocodedPlace } from '@/platform/location'
import { fakeLocation } from '@/platform/location/fake'

import { useOfferStore } from '../../draft/store'
import {
  checkPlace,
  chooseCity,
  chooseDistrict,
  commitAddress,
  goToDevice,
  moveMap,
  namePin,
  searchAddress,
} from './placeFinder'

/** `towns` knows nothing smaller than a district; `guesses` gives a house of another town rather than none. */
type Geocoder = 'houses' | 'guesses' | 'towns' | 'nothing'

type Spot = Position & { place: GeocodedPlace }
const spot = (lat: number, lng: number, place: GeocodedPlace): Spot => ({ lat, lng, place })
const inWarsaw = (district: string, street?: string, streetNumber?: string) => ({
  city: 'Warszawa',
  district,
  street,
  streetNumber,
})

const towns: Record<string, Spot> = {
  Mokotów: spot(52.193, 21.029, inWarsaw('Mokotów')),
  Wola: spot(52.236, 20.958, inWarsaw('Wola')),
  Warszawa: spot(52.23, 21.012, inWarsaw('Śródmieście')),
  Służew: spot(52.173, 21.026, inWarsaw('Mokotów')),
  Kraków: spot(50.0614, 19.9366, { city: 'Kraków', district: 'Stare Miasto' }),
  Zakopane: spot(49.299, 19.949, { city: 'Zakopane' }),
  Radom: spot(51.403, 21.147, { city: 'Radom' }),
  Sitaniec: spot(50.753, 23.215, { city: 'Sitaniec' }),
  Berlin: spot(52.52, 13.405, { city: 'Berlin', isoCountryCode: 'DE' }),
  // The result of a geocoder that knows only the country.
  Polska: spot(52.07, 19.48, { city: 'Piątek' }),
  Niemcy: spot(51.16, 10.45, { city: 'Niederdorla', isoCountryCode: 'DE' }),
}
const houses: Record<string, Spot> = {
  // A corner house, listed under the other street.
  'Puławska 12': spot(52.2108, 21.0215, inWarsaw('Mokotów', 'Rakowiecka', '1')),
  Puławska: spot(52.1825, 21.0237, inWarsaw('Mokotów', 'Puławska', '182')),
  'Wolska 56': spot(52.2347, 20.9614, inWarsaw('Wola', 'Wolska', '56')),
  'Długa 5': spot(50.07, 19.9372, { city: 'Kraków', district: 'Stare Miasto', street: 'Długa', streetNumber: '7' }),
  'Krupówki 10': spot(49.2968, 19.9488, { city: 'Zakopane', street: 'Krupówki', streetNumber: '10' }),
  'Żeromskiego 10': spot(51.402, 21.152, { city: 'Radom', street: 'Żeromskiego', streetNumber: '10' }),
  'Fabryczna 12': spot(52.32, 21.1, { city: 'Marki', street: 'Fabryczna', streetNumber: '12' }),
  'Sitaniec 12': spot(50.755, 23.217, { city: 'Sitaniec', name: 'Sitaniec 12' }),
}
/** Locations of the device, or of a dragged pin. */
const spots: Record<string, Spot> = {
  office: spot(52.19, 21.007, inWarsaw('Mokotów', 'Woronicza', '17')),
  yard: spot(52.2112, 21.022, inWarsaw('Mokotów', 'Puławska', '14')),
  hotel: spot(52.51, 13.39, { city: 'Berlin', isoCountryCode: 'DE' }),
  hut: spot(49.15, 22.47, { city: null }),
  nextDoor: spot(52.235, 20.9614, inWarsaw('Wola', 'Wolska', '58')),
  suburb: spot(52.081, 21.024, { city: 'Piaseczno' }),
  // Its post office is in Piaseczno.
  village: spot(52.1, 21.045, { city: 'Józefosław' }),
}
const everywhere = { ...towns, ...houses, ...spots }

const named = (places: Record<string, Spot>, query: string) =>
  Object.keys(places)
    .filter(name => query.includes(name))
    .sort((a, b) => query.indexOf(a) - query.indexOf(b) || b.length - a.length)
    .map(name => places[name]!)

const toPosition = ({ lat, lng }: Spot) => ({ latitude: lat, longitude: lng })

function setGeocoder(kind: Geocoder) {
  fakeLocation.geocoded = query => {
    const [town] = named(towns, query)
    const isThere = (house: Spot) => kind === 'guesses' || [house.place.city, 'Piątek'].includes(town?.place.city)
    const found = (kind !== 'towns' && named(houses, query).find(isThere)) || town
    return found && kind !== 'nothing' ? [toPosition(found)] : []
  }
  fakeLocation.places = ({ latitude, longitude }) => {
    const distance = ({ lat, lng }: Spot) => Math.hypot(lat - latitude, lng - longitude)
    const [nearest] = Object.values(everywhere).sort((a, b) => distance(a) - distance(b))
    const { city, district, isoCountryCode = 'PL' } = nearest!.place
    if (kind === 'nothing') return []
    return [kind !== 'towns' ? { ...nearest!.place, isoCountryCode } : { city, district, isoCountryCode }]
  }
}

const readDraft = () => useOfferStore.getState().draft
const type = (street: string) => () => useOfferStore.getState().updateDraft({ street })
const search = (street?: string) => () => {
  if (street !== undefined) type(street)()
  return searchAddress()
}
/** Opens the step for the first time, which asks for the device's location. */
const openAt = (name: string) => () => {
  fakeLocation.position = toPosition(everywhere[name]!)
  return goToDevice({ isAsked: false })
}
const locate = () => goToDevice({ isAsked: true })
const drag = (name: string) => () => {
  const { lat, lng } = everywhere[name]!
  return moveMap({ lat, lng })
}
const pickCity = (city: string) => () => chooseCity(city)
const pickDistrict = (district: string) => () => chooseDistrict(readDraft().city, district)
const hide = () => commitAddress(false)
const show = () => commitAddress(true)
let isFar: boolean
const goOn = async () => (isFar = await checkPlace(() => true))
const comeBack = () => namePin()

const office = openAt('office')
const berlin = openAt('hotel')

/** Geocoder, expected result (`street → pin, city, district, warnings`) and the owner's actions. */
const cases: [Geocoder, string, (() => unknown)[]][] = [
  // Typing and searching.
  ['houses', 'Puławska 12 → Puławska 12, Warszawa, Mokotów', [office, search('Puławska 12')]],
  ['houses', 'Wolska 56 → Wolska 56, Warszawa, Wola', [office, type('Wolska 56'), goOn]],
  ['houses', 'Krupówki 10 → Krupówki 10, Zakopane', [office, type('Krupówki 10 Zakopane'), goOn]],
  ['houses', 'Żeromskiego 10 → Żeromskiego 10, Radom', [office, search('Żeromskiego 10 Radom')]],
  ['houses', 'Sitaniec 12 → Sitaniec 12, Sitaniec', [office, search('Sitaniec 12')]],
  ['towns', 'Puławska 12 → office, Warszawa, Mokotów, missing, alert', [office, search('Puławska 12')]],
  ['towns', 'Puławska 12 → office, Warszawa, Mokotów, missing', [office, type('Puławska 12'), goOn, comeBack]],
  ['towns', 'Puławska 12 → Warszawa, Warszawa, Śródmieście, missing, alert', [search('Puławska 12')]],
  ['towns', 'Puławska 12 Służew → office, Warszawa, Mokotów, missing', [office, type('Puławska 12 Służew'), goOn]],
  ['towns', 'Krupówki 10 Zakopane → Zakopane, Zakopane, missing, alert', [office, search('Krupówki 10 Zakopane')]],
  ['towns', 'Żeromskiego 10 Radom → Radom, Radom, missing', [office, type('Żeromskiego 10 Radom'), goOn]],
  ['towns', 'Sitaniec 12 → Sitaniec, Sitaniec, missing', [office, type('Sitaniec 12'), goOn]],
  ['nothing', 'Puławska 12 → office, Warszawa, Mokotów, missing, alert', [office, search('Puławska 12')]],
  ['nothing', 'Puławska 12 → office, Warszawa, Mokotów, missing', [office, type('Puławska 12'), goOn]],

  // A pin dragged to the house, or set by the device's location on request.
  ['houses', 'Puławska 12 → yard, Warszawa, Mokotów', [drag('yard'), type('Puławska 12'), goOn]],
  ['houses', 'Puławska 12 → Puławska 12, Warszawa, Mokotów', [drag('Wola'), type('Puławska 12'), goOn]],
  ['houses', 'Krupówki 10 → Wola, Warszawa, Wola', [drag('Wola'), type('Krupówki 10'), goOn]],
  ['houses', 'Wolska 56 → Wolska 56, Warszawa, Wola', [type('Puławska 12'), drag('Wolska 56'), goOn]],
  ['towns', 'Wolska 56 → Wolska 56, Warszawa, Wola', [drag('Wolska 56'), type('Wolska 56'), goOn, comeBack]],
  ['towns', 'Wolska 56 → Wolska 56, Warszawa, Wola, alert', [drag('Wolska 56'), search('Wolska 56')]],
  ['towns', 'Woronicza 17 → office, Warszawa, Mokotów', [office, type('Woronicza 17'), locate, goOn]],
  ['nothing', 'Wolska 56 → Wolska 56, Warszawa, Wola', [drag('Wolska 56'), type('Wolska 56'), goOn]],
  ['guesses', 'Krupówki 10 → Wola, Warszawa, Wola, far', [drag('Wola'), type('Krupówki 10'), goOn]],
  ['guesses', 'Krupówki 10 → Krupówki 10, Zakopane', [drag('Wola'), search('Krupówki 10')]],
  ['towns', 'Żeromskiego 10 Radom → Radom, Radom, missing', [office, type('Żeromskiego 10 Radom'), locate, goOn]],

  [
    'houses',
    'Wolska 56/3 → nextDoor, Warszawa, Wola',
    [search('Wolska 56'), drag('nextDoor'), type('Wolska 56/3'), goOn],
  ],
  // A new house, for which the geocoder knows only the neighbours. One move of the map isn't enough to get there.
  ['houses', 'Wolska 57 → nextDoor, Warszawa, Wola', [type('Wolska 57'), drag('Wolska 56'), drag('nextDoor'), goOn]],
  ['houses', 'Wolska 58 → nextDoor, Warszawa, Wola', [drag('Wolska 56'), drag('nextDoor'), goOn]],
  ['towns', 'Polna 4, Piaseczno → village, Józefosław', [drag('village'), type('Polna 4, Piaseczno'), goOn]],
  ['towns', 'Puławska 700, Warszawa → suburb, Piaseczno, far', [drag('suburb'), type('Puławska 700, Warszawa'), goOn]],
  ['towns', 'Polna 4, Piaseczno → Wola, Warszawa, Wola, far', [drag('Wola'), type('Polna 4, Piaseczno'), goOn]],

  // A picked city or district.
  ['houses', 'Wolska 56 → Wolska 56, Warszawa, Wola', [type('Wolska 56'), pickCity('Warszawa'), goOn]],
  ['houses', 'Puławska 12 → Puławska 12, Warszawa, Wola', [type('Puławska 12'), pickDistrict('Wola'), goOn, comeBack]],
  ['houses', 'Puławska 12 → Puławska 12, Warszawa, Ochota', [search('Puławska 12'), pickDistrict('Ochota'), search()]],
  ['houses', 'Krupówki 10 → Kraków, Kraków, Stare Miasto, missing', [type('Krupówki 10'), pickCity('Kraków'), goOn]],
  ['houses', 'Krupówki 10 → Krupówki 10, Zakopane', [pickCity('Kraków'), type('Krupówki 10 Zakopane'), goOn]],
  [
    'towns',
    'Wolska 56 → Mokotów, Warszawa, Mokotów, missing',
    [type('Wolska 56'), goOn, pickDistrict('Mokotów'), goOn, comeBack],
  ],
  ['nothing', 'Długa 5 → Kraków, Kraków, Stare Miasto, missing', [type('Długa 5'), pickCity('Kraków'), goOn, comeBack]],

  // A village that the geocoder doesn't know.
  ['towns', 'Wetlina 30 → hut, Wetlina', [openAt('hut'), type('Wetlina 30'), locate, goOn, comeBack]],
  ['towns', 'Puławska 12 → hut, Ogólna, missing', [openAt('hut'), type('Puławska 12'), goOn]],
  [
    'towns',
    'Leśna 12, Wólka Mała → hut, Wólka Mała',
    [openAt('hut'), type('Leśna 12'), locate, goOn, type('Leśna 12, Wólka Mała'), goOn],
  ],
  ['nothing', 'Polna 4 → hut, Wetlina', [type('Polna 4, Wetlina'), drag('hut'), goOn, comeBack]],
  ['nothing', 'Polna 4, Wetlina → hut, Wetlina', [drag('hut'), type('Polna 4'), goOn, type('Polna 4, Wetlina'), goOn]],
  ['nothing', 'Wetlina → hut, Wetlina', [hide, type('Wetlina 4'), drag('hut'), goOn]],

  // A hidden address.
  ['houses', 'Puławska → Puławska, Warszawa, Mokotów', [hide, type('Puławska'), goOn]],
  ['houses', 'Puławska → Puławska 12, Warszawa, Mokotów', [type('Puławska 12'), hide, goOn]],
  ['houses', 'Puławska → Puławska 12, Warszawa, Mokotów', [search('Puławska 12'), hide, goOn]],
  ['houses', 'Puławska → Puławska 12, Warszawa, Mokotów', [hide, drag('Puławska 12'), type('Puławska'), goOn]],
  ['houses', 'Puławska 14 → yard, Warszawa, Mokotów', [drag('yard'), hide, hide, show, goOn]],
  ['houses', 'Wolska → yard, Warszawa, Mokotów', [drag('yard'), hide, type('Wolska'), show]],
  ['houses', 'Wolska 56 → Wolska 56, Warszawa, Wola', [search('Wolska 56'), hide, type('ul. Wolska'), goOn, show]],
  ['towns', 'Puławska → office, Warszawa, Mokotów, missing', [hide, office, type('Puławska'), goOn]],

  // The geocoder knows the number that the typed address lacks.
  ['houses', 'Wolska 58 → nextDoor, Warszawa, Wola', [type('Wolska'), drag('nextDoor')]],

  // A house of another town than the address names.
  [
    'guesses',
    'Fabryczna 12, Warszawa → Kraków, Kraków, Stare Miasto, missing',
    [openAt('Kraków'), type('Fabryczna 12, Warszawa'), goOn],
  ],
  ['guesses', 'Fabryczna 12, Warszawa → Fabryczna 12, Marki, far', [type('Fabryczna 12, Warszawa'), goOn]],

  // An owner abroad.
  ['houses', 'Długa 5 → Długa 5, Kraków, Stare Miasto', [berlin, search('Długa 5, Kraków')]],
  ['houses', 'Krupówki 10 → Krupówki 10, Zakopane', [berlin, type('Krupówki 10 Zakopane'), goOn]],
  ['towns', 'Żeromskiego 10 Radom → Radom, Radom, missing', [berlin, type('Żeromskiego 10 Radom'), goOn]],
  ['nothing', 'Długa 5, Kraków → hotel, Ogólna, missing', [berlin, type('Długa 5, Kraków'), goOn]],
]

test.each(cases)(
  'case %#, with the geocoder "%s": address, pin, place and warnings are %s',
  async (geocoder, expected, acts) => {
    jest.useFakeTimers()
    useOfferStore.setState(useOfferStore.getInitialState())
    isFar = false
    act(dropDialogs)
    setGeocoder(geocoder)
    for (const play of acts) await act(async () => void (await play()))

    const draft = readDraft()
    const pin = Object.keys(everywhere).find(name => everywhere[name]!.lat === draft.lat)
    const names = draft.city === 'Reszta kraju' ? [draft.district] : [draft.city, draft.district]
    const { current: dialog } = renderHook(() => useCurrentDialog()).result
    const told = [!isPinRight(draft) && 'missing', isFar && 'far', dialog && 'alert'].filter(Boolean)
    expect(`${draft.street} → ${[pin, ...names, ...told].join(', ')}`).toBe(expected)
  },
)

test('uses the latest position if the map moves again during a lookup', async () => {
  jest.useFakeTimers()
  useOfferStore.setState(useOfferStore.getInitialState())
  setGeocoder('houses')
  const { places } = fakeLocation
  fakeLocation.places = async position => {
    await new Promise(resolve => setTimeout(resolve, 1000))
    return typeof places === 'function' ? places(position) : []
  }
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms))
  const { lat, lng } = spots.hut!
  void moveMap(towns.Warszawa!, { isWide: true })
  await pass(1000)
  void moveMap({ lat, lng }, { isWide: true })
  await pass(500)
  void moveMap({ lat: lat + 0.0002, lng }, { isWide: true })
  await pass(1000)
  expect(readDraft().city).toBe('Reszta kraju')

  type('Wolska 56, Warszawa')()
  const question = checkPlace(() => true)
  await pass(500)
  void moveMap(towns.Kraków!)
  await pass(9000)
  expect([await question, readDraft().city]).toEqual([true, 'Kraków'])
})
