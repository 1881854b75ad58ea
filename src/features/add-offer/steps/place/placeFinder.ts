import { create } from 'zustand'

import { mayLocate } from '@/core/hooks'
import { t } from '@/core/i18n'
import { leadToSettings } from '@/core/leadToSettings'
import { inTime } from '@/core/wait'
import { pointsOfDistrict, resolvePlace, strictPlace } from '@/domain/districts'
import {
  centreOfStrictCity,
  haversineKm,
  isAddressOpen,
  isAtHouse,
  placeNamedIn,
  type Position,
  preserveVillageStreetHint,
  readPosition,
  streetLineFromGeocodedPlace,
  stripHouseNumber,
  takeFoundAddress,
  townOf,
  withoutTown,
} from '@/domain/places'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { type OfferDraft } from '../../draft/draft'
import { onNewDraft } from '../../draft/onNewDraft'
import { ADD_OFFER_STREET_MIN } from '../../draft/stepRules'
import { useOfferStore } from '../../draft/store'
import { findAddress, findDevice, findPin, findPlace, findTown, namesAt } from '../../geocoder'

// Whatever sets the pin also asks what is there. The newest action decides: what older ones still find is dropped.

/** Whether the owner has to wait for what is being looked up. */
export const usePlaceFinder = create(() => ({ isBusy: false }))

let newest = {}
/** The address that is being looked up. */
let sought: string | null = null
/** A district that was picked is being found on the map. */
let picking = Promise.resolve()

const readDraft = () => useOfferStore.getState().draft
const changeDraft = (patch: Partial<OfferDraft>) => useOfferStore.getState().updateDraft(patch)

function begin() {
  const mine = (newest = {})
  sought = null
  usePlaceFinder.setState({ isBusy: false })
  return () => newest === mine
}

async function lookUp(work: (isNewest: () => boolean) => Promise<void>, isBusy = true) {
  const isNewest = begin()
  usePlaceFinder.setState({ isBusy })
  await work(isNewest)
  if (isNewest()) begin()
}

onNewDraft(begin)

/** The map has been moved under the pin. */
export function movePin(pin: Position) {
  const typed = readDraft().street.trim()
  changeDraft({ ...pin, pinBy: 'owner', picked: null, placedStreet: typed, addressSearch: 'done' })
  return lookUp(async isNewest => {
    const place = await findPlace(pin)
    if (!isNewest()) return
    const before = readDraft()
    const street = preserveVillageStreetHint(typed, streetLineFromGeocodedPlace(place, typed))
    settle({ ...namesAt(pin, place, { ...before, street: typed }), street, placedStreet: street }, typed)
    if (readDraft() !== before) haptic('light')
  })
}

/** City and district of a pin that is there already, unless they were picked; the street stays. */
export function checkPlace() {
  const { lat, lng, street, picked } = readDraft()
  const pin = readPosition(lat, lng)
  if (!pin || picked) return
  return lookUp(async isNewest => {
    const place = await findPlace(pin)
    const names = place && resolvePlace(place, pin, { street, city: readDraft().city })
    if (names && townOf(names) !== '' && isNewest()) changeDraft(names)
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
    const { pin, isExact } = device
    const keepsTyped = !isExact || (!isAsked && typed !== '')
    const street = keepsTyped ? typed : streetLineFromGeocodedPlace(place, typed)
    const pinBy = isAsked ? 'owner' : 'device'
    const names = namesAt(pin, place, { ...readDraft(), street: typed })
    const how = { pinBy: isExact ? pinBy : 'town', picked: null, addressSearch: 'done' } as const
    settle({ ...pin, ...names, ...how, street, placedStreet: keepsTyped ? '' : street }, typed)
  }, isAsked)
  return isFound
}

/** For an address that was typed and then left, or typed before its city was picked. */
export async function searchTypedAddress() {
  await picking
  const draft = readDraft()
  const typed = draft.street.trim()
  const isComplete = typed.length >= ADD_OFFER_STREET_MIN && (!draft.isExactLocation || /\d/.test(typed))
  if (isComplete && isAddressOpen(draft) && typed !== sought) await search({ isAsked: false })
  await nameVillage()
}

/** Small ones aren't known to every geocoder, and can't be picked. Where the owner has set the pin, the address tells. */
async function nameVillage() {
  const isNameless = () => townOf(readDraft()) === ''
  const { street, pinBy } = readDraft()
  const village = isNameless() && pinBy === 'owner' && !(await findTown(street)) && placeNamedIn(street)
  if (village && isNameless()) changeDraft({ district: village })
}

export async function searchAddress() {
  const { street, isExactLocation } = readDraft()
  if (street.trim().length < ADD_OFFER_STREET_MIN) return
  if (isExactLocation && !/\d/.test(street)) sayFailure('missingNumber')
  else await search({ isAsked: true })
}

const search = ({ isAsked }: { isAsked: boolean }) =>
  lookUp(async isNewest => {
    const typed = readDraft().street.trim()
    sought = typed
    // It asks several times, and a device that doesn't answer would hold the owner up with each.
    const found = await inTime(findAddress({ ...readDraft(), street: typed }))
    if (!isNewest()) return
    const patch = takeFoundAddress({ ...readDraft(), street: typed }, found, isAsked)
    settle(patch, typed)
    if (!isAsked) return
    if (patch.addressSearch === 'missed') sayFailure('addressNotFound')
    else haptic('success')
  })

/** Writes what was found out. What has been typed since the question stays. */
function settle(patch: Partial<OfferDraft>, typed: string) {
  const { street } = readDraft()
  const isTypedOn = street.trim() !== typed
  changeDraft(isTypedOn ? { ...patch, street } : patch)
  if (!isTypedOn && patch.street !== undefined) tidyStreet()
}

export function chooseCity(city: string) {
  begin()
  changeDraft({ ...strictPlace(city), picked: 'city' })
  goToMiddle(centreOfStrictCity(city))
}

/** That isn't the house: its address is still to be looked up there. */
const goToMiddle = (middle: Position | null) =>
  changeDraft({ ...middle, pinBy: 'town', placedStreet: readDraft().street.trim(), addressSearch: 'due' })

/** In km, from the middle of a district to its houses. */
const DISTRICT_REACH = 3

/** Leads to its middle, unless the pin stands at the house already: then only the name was wrong. */
export function chooseDistrict(city: string, name: string) {
  const place = strictPlace(city, name)
  const { district, localityCountry } = place
  changeDraft({ ...place, picked: 'district' })
  picking = lookUp(async isNewest => {
    const [known] = pointsOfDistrict(city, district)
    const middle =
      (await findPin(`${district}, ${city}`, localityCountry)) ??
      (known && { lat: known.latitude, lng: known.longitude })
    if (!isNewest()) return
    if (!middle) return sayFailure('districtNotFound', { district, city })
    const draft = readDraft()
    const pin = isAtHouse(draft) && readPosition(draft.lat, draft.lng)
    if (!pin || haversineKm(pin.lat, pin.lng, middle.lat, middle.lng) > DISTRICT_REACH) goToMiddle(middle)
  })
  return picking
}

/** The last street line that lost its house number. Whoever only tries the switch gets it back. */
let withNumber = ''
onNewDraft(() => (withNumber = ''))

export function setExact(isExactLocation: boolean) {
  changeDraft({ isExactLocation })
  const { street } = readDraft()
  if (isExactLocation && street.trim() === stripHouseNumber(withNumber)) writeStreet(withNumber)
  else tidyStreet()
}

/** Without blanks and the town, which stands beside it; that of an approximate location has no house number either. */
export function tidyStreet() {
  const { street, isExactLocation, city, district } = readDraft()
  const line = withoutTown(street.trim(), city, district)
  const bare = stripHouseNumber(line) || line
  if (isExactLocation || bare === line) return writeStreet(line)
  withNumber = line
  writeStreet(bare)
}

/** Another form of the same address, which needn't be looked up for it. */
function writeStreet(line: string) {
  const { street, placedStreet } = readDraft()
  changeDraft({ street: line, placedStreet: street.trim() === placedStreet ? line : placedStreet })
}

type Failure = 'locationDenied' | 'locationFailed' | 'missingNumber' | 'addressNotFound' | 'districtNotFound'

function sayFailure(failure: Failure, params?: { district: string; city: string }) {
  haptic(failure === 'locationDenied' || failure === 'locationFailed' ? 'warning' : 'error')
  const title = t(`addOffer.step2.alerts.${failure}.title`)
  const text = t(`addOffer.step2.alerts.${failure}.message`, params)
  if (failure === 'locationDenied') leadToSettings(title, text)
  else void showDialog({ title, text })
}
