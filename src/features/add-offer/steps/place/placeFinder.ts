import { mayLocate } from '@/core/hooks'
import { inTime } from '@/core/wait'
import { pointsOfDistrict, strictPlace } from '@/domain/districts'
import {
  centreOfStrictCity,
  haversineKm,
  isPinRight,
  lineAfterMove,
  noPlacement,
  type Position,
  readPosition,
  streetLineFromGeocodedPlace,
  takeDevice,
  townOf,
} from '@/domain/places'
import { haptic } from '@/platform/haptics'

import { type OfferDraft } from '../../draft/draft'
import { useOfferStore } from '../../draft/store'
import { findDevice, findNamedTown, findPin, findPlace, namesAt } from '../../geocoder'
import { readPlace, writePlace } from './addressLine'
import { begin, lookUp } from './lookUp'
import { sayFailure } from './sayFailure'

const readDraft = () => useOfferStore.getState().draft
const changeDraft = (patch: Partial<OfferDraft>) => useOfferStore.getState().updateDraft(patch)

const kmBetween = (a: Position, b: Position) => haversineKm(a.lat, a.lng, b.lat, b.lng)

/** In km. Whoever moves the map by less has only touched it. */
const TOUCH = 0.05
/** The last touch. From close by, many of them in a row are how a pin is moved. */
let touch: { from: Position; to: Position } | undefined

/** The map has been moved under the pin. On one that shows a whole town, nobody has pointed at a house yet. */
export async function movePin(pin: Position, { isWide = false } = {}) {
  const { lat, lng, pinBy, pinFor, street } = readDraft()
  const before = readPosition(lat, lng)
  const from = before && touch && kmBetween(before, touch.to) === 0 ? touch.from : before
  if (from && kmBetween(from, pin) < TOUCH && (isWide || pinBy === 'app')) {
    touch = { from, to: pin }
    return changeDraft(pin)
  }

  const isOpen = street.trim() !== pinFor
  changeDraft({ ...pin, ...noPlacement, ...(!isWide && { pinBy: 'hand', pinFor: street.trim() }) })
  const { street: typed } = readPlace()
  await lookUp(async isNewest => {
    const place = await findPlace(pin)
    if (!isNewest()) return
    const draft = readDraft()
    const names = namesAt(pin, place, { ...draft, street: typed })
    const line = lineAfterMove(typed, streetLineFromGeocodedPlace(place, typed), isOpen)
    // What has been typed since stays.
    if (isWide || readPlace().street !== typed) changeDraft(names)
    else writePlace({ ...names, street: line, pinFor: line })
    if (readDraft() !== draft) haptic('light')
  })
}

/** Puts the pin where the device is; true when that went well. Unasked, it is silent and keeps a typed street. */
export async function goToDevice({ isAsked }: { isAsked: boolean }): Promise<boolean> {
  let isFound = false
  await lookUp(async isNewest => {
    const { street: typed, city } = readPlace()
    const isAllowed = await mayLocate({ mayAsk: true, isWanted: isAsked })
    const device = isAllowed ? await findDevice(isAsked) : null
    const place = device && (await findPlace(device.pin))
    const named = await findNamedTown(typed, city)
    if (!isNewest()) return
    if (!device) {
      if (isAsked) sayFailure(isAllowed ? 'locationFailed' : 'locationDenied')
      return
    }
    isFound = true
    const { pin, isExact } = device
    const names = namesAt(pin, place, { ...readDraft(), street: typed })
    const given = isExact ? streetLineFromGeocodedPlace(place) : ''
    const isElsewhere = named !== undefined && named.name !== townOf(names)
    const found = { ...pin, ...names, ...takeDevice(typed, given, { isExact, isAsked, isElsewhere }) }
    if (readPlace().street === typed) writePlace(found)
    else changeDraft({ ...found, street: readDraft().street })
  }, isAsked)
  return isFound
}

export function chooseCity(city: string) {
  begin()
  changeDraft({ ...strictPlace(city), ...centreOfStrictCity(city), ...noPlacement })
}

/** In km, from the middle of a district to its houses. */
const DISTRICT_REACH = 3

/** Leads to its middle, unless the pin stands at the house already: then only the name was wrong. */
export function chooseDistrict(city: string, name: string) {
  const place = strictPlace(city, name)
  const { district, localityCountry } = place
  changeDraft({ ...place, isDistrictPicked: true })
  return lookUp(async isNewest => {
    const [known] = pointsOfDistrict(city, district)
    const middle =
      (await inTime(findPin(`${district}, ${city}`, localityCountry))) ??
      (known && { lat: known.latitude, lng: known.longitude })
    if (!isNewest()) return
    if (!middle) return sayFailure('districtNotFound', { district, city })
    const draft = readDraft()
    const pin = isPinRight(draft) && readPosition(draft.lat, draft.lng)
    if (pin && kmBetween(pin, middle) <= DISTRICT_REACH) return
    changeDraft({ ...middle, ...noPlacement, isDistrictPicked: true })
  })
}
