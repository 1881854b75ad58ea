import { create } from 'zustand'

import { mayLocate } from '@/core/hooks'
import { t } from '@/core/i18n'
import { leadToSettings } from '@/core/leadToSettings'
import { pointsOfDistrict, resolvePlace, strictPlace } from '@/domain/districts'
import {
  centreOfStrictCity,
  detectStrictCityFromCoordinates,
  haversineKm,
  normalizeLocationMatch,
  type Position,
  preserveVillageStreetHint,
  readPosition,
  streetLineFromGeocodedPlace,
  stripHouseNumber,
} from '@/domain/places'
import { haptic } from '@/platform/haptics'
import { type GeocodedPlace } from '@/platform/location'
import { showDialog } from '@/ui'

import { type OfferDraft } from '../../draft/draft'
import { onNewDraft } from '../../draft/onNewDraft'
import { ADD_OFFER_STREET_MIN } from '../../draft/stepRules'
import { useOfferStore } from '../../draft/store'
import { findAddress, findDevice, findPin, findPlace } from '../../geocoder'

// Whatever sets the pin also asks what is there. The newest action decides: what older ones still find is dropped.

/** Whether the place of the pin is being looked up. */
export const usePlaceFinder = create(() => ({ isBusy: false }))

let newest = {}
/** The street line that belongs to the pin; another one was typed since, and hasn't been looked up. */
let streetOfPin = ''
/** A pin that the owner has placed is more exact than an address nearby. */
let isPinByHand = false

const readDraft = () => useOfferStore.getState().draft
const changeDraft = (patch: Partial<OfferDraft>) => useOfferStore.getState().updateDraft(patch)

function begin() {
  const mine = (newest = {})
  usePlaceFinder.setState({ isBusy: false })
  return () => newest === mine
}

async function lookUp(work: (isNewest: () => boolean) => Promise<void>) {
  const isNewest = begin()
  usePlaceFinder.setState({ isBusy: true })
  await work(isNewest)
  if (isNewest()) usePlaceFinder.setState({ isBusy: false })
}

onNewDraft(() => {
  begin()
  streetOfPin = ''
  isPinByHand = false
})

/** The map has been moved under the pin. */
export function movePin(pin: Position) {
  isPinByHand = true
  changeDraft(pin)
  return lookUp(async isNewest => {
    const typed = readDraft().street.trim()
    const place = await findPlace(pin)
    if (!isNewest()) return
    const before = readDraft()
    settle(pin, place, typed, preserveVillageStreetHint(typed, streetLineFromGeocodedPlace(place, typed)))
    if (readDraft() !== before) haptic('light')
  })
}

/** City and district of a pin that is there already; the street stays. */
export function checkPlace() {
  const { lat, lng, street } = readDraft()
  const pin = readPosition(lat, lng)
  if (!pin) return
  return lookUp(async isNewest => {
    const place = await findPlace(pin)
    if (place && isNewest()) changeDraft(resolvePlace(place, pin, { street, city: readDraft().city }))
  })
}

/** Puts the pin where the device is; true when that went well. Unasked, it is silent and keeps a typed street. */
export async function goToDevice({ isAsked }: { isAsked: boolean }): Promise<boolean> {
  let isFound = false
  await lookUp(async isNewest => {
    const typed = readDraft().street.trim()
    const isAllowed = await mayLocate({ mayAsk: true, isWanted: isAsked })
    const device = isAllowed ? await findDevice(isAsked) : null
    const place = device && (await findPlace(device.pin))
    if (!isNewest()) return
    if (!device) {
      if (isAsked) sayFailure(isAllowed ? 'locationFailed' : 'locationDenied')
      return
    }
    isFound = true
    isPinByHand = false
    const keepsTyped = !device.isExact || (!isAsked && typed !== '')
    settle(device.pin, place, typed, keepsTyped ? typed : streetLineFromGeocodedPlace(place, typed))
    if (keepsTyped) streetOfPin = ''
  })
  return isFound
}

/** For an address that was typed and then left, if it isn't that of the pin. */
export async function searchTypedAddress() {
  const { street, isExactLocation } = readDraft()
  const isComplete = street.trim().length >= ADD_OFFER_STREET_MIN && (!isExactLocation || /\d/.test(street))
  if (isComplete && street.trim() !== streetOfPin) await search({ isAsked: false })
}

export async function searchAddress() {
  const { street, isExactLocation } = readDraft()
  if (street.trim().length < ADD_OFFER_STREET_MIN) return
  if (isExactLocation && !/\d/.test(street)) sayFailure('missingNumber')
  else await search({ isAsked: true })
}

const search = ({ isAsked }: { isAsked: boolean }) =>
  lookUp(async isNewest => {
    const draft = readDraft()
    const typed = draft.street.trim()
    streetOfPin = typed
    const found = await findAddress(typed, draft)
    if (!isNewest()) return
    if (!found) {
      if (isAsked || !isPinByHand) sayFailure('addressNotFound')
      return
    }
    const pin = readPosition(draft.lat, draft.lng)
    const isThere = pin !== null && haversineKm(pin.lat, pin.lng, found.lat, found.lng) < 0.3
    if (!isAsked && isPinByHand && isThere) return
    const place = await findPlace(found)
    if (!isNewest()) return
    isPinByHand = false
    if (isAsked) haptic('success')
    const street = streetLineFromGeocodedPlace(place, typed)
    // The geocoder may name the house beside.
    settle(found, place, typed, isSameStreet(street, typed) ? typed : street)
  })

const isSameStreet = (a: string, b: string) =>
  normalizeLocationMatch(stripHouseNumber(a)) === normalizeLocationMatch(stripHouseNumber(b))

/** Writes what was found out about a pin. What has been typed since the question stays. */
function settle(pin: Position, place: GeocodedPlace | null, typed: string, street: string) {
  const draft = readDraft()
  const isSameCity = detectStrictCityFromCoordinates(pin.lat, pin.lng) === draft.city
  // Without the geocoder, the position alone still tells one city from another.
  const where = place || !isSameCity ? resolvePlace(place ?? {}, pin, { street: typed, city: draft.city }) : {}
  const isTypedOn = draft.street.trim() !== typed
  streetOfPin = publicStreet(street, draft.isExactLocation)
  changeDraft({ ...pin, ...where, street: isTypedOn ? draft.street : streetOfPin })
}

export function chooseCity(city: string) {
  const centre = centreOfStrictCity(city)
  begin()
  isPinByHand = false
  streetOfPin = ''
  changeDraft({ ...strictPlace(city), ...centre })
}

export function chooseDistrict(city: string, name: string) {
  const place = strictPlace(city, name)
  changeDraft(place)
  return lookUp(async isNewest => {
    const { district, localityCountry } = place
    const [known] = pointsOfDistrict(city, district)
    const pin =
      (await findPin(`${district}, ${city}`, localityCountry)) ??
      (known && { lat: known.latitude, lng: known.longitude })
    if (!isNewest()) return
    if (!pin) return sayFailure('districtNotFound', { district, city })
    isPinByHand = false
    streetOfPin = ''
    changeDraft(pin)
  })
}

export function setExact(isExactLocation: boolean) {
  changeDraft({ isExactLocation })
  tidyStreet()
}

/** Without blanks around it; that of an approximate location has no house number either. */
export function tidyStreet() {
  const { street, isExactLocation } = readDraft()
  const line = publicStreet(street.trim(), isExactLocation)
  if (street.trim() === streetOfPin) streetOfPin = line
  changeDraft({ street: line })
}

const publicStreet = (street: string, isExact: boolean) => (isExact ? street : stripHouseNumber(street) || street)

type Failure = 'locationDenied' | 'locationFailed' | 'missingNumber' | 'addressNotFound' | 'districtNotFound'

function sayFailure(failure: Failure, params?: { district: string; city: string }) {
  haptic(failure === 'locationDenied' || failure === 'locationFailed' ? 'warning' : 'error')
  const title = t(`addOffer.step2.alerts.${failure}.title`)
  const text = t(`addOffer.step2.alerts.${failure}.message`, params)
  if (failure === 'locationDenied') leadToSettings(title, text)
  else void showDialog({ title, text })
}
