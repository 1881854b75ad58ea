import * as fc from 'fast-check'

import { dropDialogs } from '@/core/dialog'
import {
  addressOf,
  isPinRight,
  namesPlace,
  normalizeLocationMatch,
  type Position,
  STRICT_CITY_DISTRICTS,
  townOf,
} from '@/domain/places'
import { fakeLocation } from '@/platform/location/fake'
import { beside, geocode, kmBetween, type Knowledge, placesAt, someHome } from '@/testing/fakeCountry'
import { scaledRuns } from '@/testing/simulation'

import { isStepValid } from '../../draft/stepRules'
import { useOfferStore } from '../../draft/store'
import { resolveLocationForCreate } from '../../publish/placeToPublish'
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

/** Accepted distance between pin and home, in km. For a hidden address only the surroundings are shown. */
const NEAR = { exact: 0.31, hidden: 2 }

type Act =
  | { does: 'type'; form: number; then: 'searches' | 'stays' }
  // Moves of the map: while it shows a whole town, to the home, or away from the pin.
  | { does: 'pansWide' | 'placesPin' | 'pushesPin'; north: number; east: number }
  | { does: 'asksDevice' | 'picksCity' | 'picksDistrict' | 'hides' | 'shows' | 'goesOnAndBack' | 'mistypes' }

const km = (most: number) => fc.integer({ min: -100, max: 100 }).map(share => (share / 100) * most)
const moves = (does: 'pansWide' | 'placesPin' | 'pushesPin', most: number) =>
  fc.record({ does: fc.constant(does), north: km(most), east: km(most) })

const anyAct: fc.Arbitrary<Act> = fc.oneof(
  fc.record({
    does: fc.constant('type' as const),
    form: fc.nat(6),
    then: fc.constantFrom('searches' as const, 'stays' as const),
  }),
  moves('pansWide', 2),
  moves('placesPin', 0.05),
  moves('pushesPin', 0.5),
  fc.record({
    does: fc.constantFrom(
      ...(['asksDevice', 'picksCity', 'picksDistrict', 'hides', 'shows', 'goesOnAndBack', 'mistypes'] as const),
    ),
  }),
)

const anyHome = fc.tuple(fc.nat(), fc.nat()).map(([street, number]) => someHome(street, number))

const anyOwner = fc.record({
  home: anyHome,
  /** Null without location permission. */
  device: fc.oneof(fc.constant('at home' as const), fc.constant(null), anyHome),
  geocoder: fc.constantFrom<Knowledge>('houses', 'guesses', 'streets', 'towns', 'list', 'nothing'),
  /** How the geocoder responds, repeated in this order. */
  answers: fc.array(fc.constantFrom('soon', 'soon', 'soon', 'soon', 'never', 'late'), { minLength: 1, maxLength: 9 }),
  /** Each with the time until the next, in ms. */
  acts: fc.array(fc.tuple(anyAct, fc.constantFrom(100, 700, 4000)), { maxLength: 7 }),
})
type Owner = typeof anyOwner extends fc.Arbitrary<infer Value> ? Value : never

const readDraft = () => useOfferStore.getState().draft
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms)

function setDevice({ home, device, geocoder, answers }: Owner) {
  const at = device === 'at home' ? beside(home, 0.01, 0.01) : device
  fakeLocation.permission = at ? 'granted' : 'denied'
  fakeLocation.position = at && { latitude: at.lat, longitude: at.lng, accuracy: 20 }
  let count = 0
  const answer = async <Value>(find: () => Value) => {
    const fate = answers[count++ % answers.length]
    await new Promise(resolve => setTimeout(resolve, fate === 'late' ? 9000 : 150))
    if (fate === 'never') throw new Error('No connection')
    return find()
  }
  fakeLocation.geocoded = query => answer(() => geocode(geocoder, query))
  fakeLocation.places = position => answer(() => placesAt(geocoder, position))
  return at
}

/** Plays an owner's actions in the step, up to the publication. */
async function live(owner: Owner) {
  const { home, acts } = owner
  const { town, country, street, number } = home
  // Cancels pending work of the previous run.
  useOfferStore.setState({ draft: { ...readDraft() } })
  useOfferStore.getState().resetDraft()
  dropDialogs()
  const device = setDevice(owner)
  const log: string[] = []

  const short = `${street || town} ${number}`
  const full = street ? `${short}, ${town}` : short
  const waysToWrite = [
    ...[full, short, full.replace(',', ''), normalizeLocationMatch(full)],
    ...[full.replace(', ', ', 12-345 '), `${short} m. 3`, street || town],
  ]
  /** Where the owner has set the pin by hand, until an address is typed or another action moves it. */
  let pinByHand: Position | null = null
  /** The pin was set away from the home, by hand or by the device's location. */
  let isMisled = false
  let underWay = 0

  const type = (line: string) => {
    pinByHand = null
    useOfferStore.getState().updateDraft({ street: line })
  }
  const place = (pin: Position) => {
    const moving = moveMap(pin)
    // A tiny move of the map doesn't set the pin.
    pinByHand = readDraft().pinBy === 'hand' ? pin : null
    isMisled ||= kmBetween(pin, home) > 0.2
    return moving
  }

  async function play(act: Act): Promise<unknown> {
    const { lat, lng, city } = readDraft()
    const pin = lat === null || lng === null ? null : { lat, lng }
    switch (act.does) {
      case 'type':
        type(waysToWrite[act.form]!)
        return act.then === 'searches' && searchAddress()
      case 'mistypes':
        return type(`${street || 'Polna'} ${number + 1}`)
      case 'pansWide':
        pinByHand = null
        return moveMap(beside(pin ?? { lat: 52.2297, lng: 21.0122 }, act.north, act.east), { isWide: true })
      case 'placesPin':
        return place(beside(home, act.north, act.east))
      case 'pushesPin':
        return pin && place(beside(pin, act.north, act.east))
      case 'asksDevice':
        pinByHand = null
        isMisled ||= device !== null && kmBetween(device, home) > 0.2
        return goToDevice({ isAsked: true })
      case 'picksCity':
      case 'picksDistrict': {
        // Towns outside of the list can't be picked, nor anything while the pin is in one.
        if (!STRICT_CITY_DISTRICTS[town] || !STRICT_CITY_DISTRICTS[city]?.length) return
        pinByHand = null
        if (act.does === 'picksCity' || city !== town) return chooseCity(town)
        return chooseDistrict(town, placesAt('list', { latitude: home.lat, longitude: home.lng })[0]!.district!)
      }
      case 'hides':
      case 'shows':
        return commitAddress(act.does === 'shows')
      case 'goesOnAndBack':
        await goOn()
        return void namePin()
    }
  }

  /** Leaves the step and reads the confirmation. */
  async function goOn() {
    let isFar: boolean | undefined
    void checkPlace(() => true).then(answer => (isFar = answer))
    do await pass(500)
    while (isFar === undefined)
    const draft = readDraft()
    const isMyNumber = !draft.isExactLocation || new RegExp(`\\b${number}\\b`).test(draft.street)
    return {
      isMine: namesPlace(draft.street, street || town) && isMyNumber && townOf(draft) === town,
      isMyTown: townOf(draft) === town,
      isWarned: !isPinRight(draft) || isFar,
    }
  }

  function look(what: string) {
    const { lat, lng, street, city, district, pinBy, pinFor } = readDraft()
    const pin = lat === null || lng === null ? null : { lat, lng }
    // With no action pending, no device location can move the pin away again.
    if (pin && kmBetween(pin, home) < 0.2 && underWay === 0) isMisled = false
    const away = pin ? `${kmBetween(pin, home).toFixed(2)} km off` : 'nowhere'
    log.push(`${what}: "${street}", ${city}, ${district}; pin ${away} by ${pinBy} for "${pinFor}"`)
    if (pinByHand && pin && kmBetween(pin, pinByHand) > 0.001)
      throw new Error(['The pin has moved away from where the owner set it by hand', ...log].join('\n'))
  }

  void goToDevice({ isAsked: false })
  await pass(700)
  look('opens the step')
  for (const [act, ms] of acts) {
    underWay += 1
    const playing = play(act).finally(() => (underWay -= 1))
    if (act.does === 'goesOnAndBack') await playing
    await pass(ms)
    look(JSON.stringify(act))
  }

  let question = await goOn()
  look('leaves the step')
  const correct = async () => {
    if (question.isMine) return
    type(full)
    question = await goOn()
    look('corrects the address')
  }
  await correct()
  if (question.isWarned || !question.isMyTown) {
    void place(beside(home, 0.01, 0))
    question = await goOn()
    look('places the pin')
    await correct()
  }
  commitAddress()

  const draft = readDraft()
  const publishing = resolveLocationForCreate(draft)
  await pass(30_000)
  const { city, localityCountryCode } = await publishing
  log.push(`publishes in ${city}, ${localityCountryCode}`)
  const off = draft.lat === null || draft.lng === null ? Infinity : kmBetween({ lat: draft.lat, lng: draft.lng }, home)
  return {
    isWarned: question.isWarned || !isStepValid(2, draft),
    isInTown: city === town && localityCountryCode === country,
    isNear: off < (draft.isExactLocation ? NEAR.exact : NEAR.hidden),
    isMisled,
    hasNumber: /\d/.test(addressOf(readDraft())),
    log,
  }
}

test('publishes each home at its real place, unless the confirmation has warned its owner', async () => {
  jest.useFakeTimers()
  await fc.assert(
    fc.asyncProperty(anyOwner, async owner => {
      const { isWarned, isInTown, isNear, isMisled, hasNumber, log } = await live(owner)
      // Two cases can't be detected: an owner who sets the pin elsewhere and types an address that the geocoder doesn't
      // know, and the house in a long street if its number is missing.
      const knowsHome =
        ['houses', 'guesses'].includes(owner.geocoder) && owner.answers.every(answer => answer === 'soon')
      const canTell = hasNumber && (!isMisled || knowsHome)
      const isRight = isInTown && (isNear || !canTell)
      if (!isWarned && !isRight) throw new Error(['Published at the wrong place without a warning', ...log].join('\n'))
    }),
    { numRuns: scaledRuns(300) },
  )
}, 600_000)
