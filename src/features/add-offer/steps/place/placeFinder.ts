import { ensureLocationPermission } from '@/core/hooks'
import { pointsOfDistrict, strictPlace } from '@/domain/districts'
import {
  addressOf,
  applyDeviceLocation,
  applyGeocodedAddress,
  applyPlaceNames,
  centreOfStrictCity,
  isPinFar,
  isPinForAddress,
  isPinRight,
  kmFrom,
  movePin,
  noPlacement,
  type Position,
  settleAddress,
  streetLineFromGeocodedPlace,
  townOf,
} from '@/domain/places'
import { haptic } from '@/platform/haptics'

import { type OfferDraft } from '../../draft/draft'
import { ADD_OFFER_STREET_MIN } from '../../draft/stepRules'
import { useOfferStore } from '../../draft/store'
import {
  findAddress,
  findDevice,
  findNames,
  findPin,
  findPlace,
  loadTownList,
  namesAt,
  townOfAddress,
} from '../../geocoder'
import { cancelLookups, pendingLookup, runLookup } from './runLookup'
import { showPlaceFailure } from './showPlaceFailure'

// One function for each thing that the owner does. The rules are in `domain/places`.

const readDraft = () => useOfferStore.getState().draft
const changeDraft = (patch: Partial<OfferDraft>) => useOfferStore.getState().updateDraft(patch)

/** The owner leaves the step, or hides or shows the address. */
export const commitAddress = (isExactLocation?: boolean) => changeDraft(settleAddress(readDraft(), isExactLocation))

const isComplete = (draft: OfferDraft) =>
  addressOf(draft).length >= ADD_OFFER_STREET_MIN && (!draft.isExactLocation || /\d/.test(draft.street))

export async function searchAddress() {
  const draft = readDraft()
  if (addressOf(draft).length < ADD_OFFER_STREET_MIN) return
  if (!isComplete(draft)) return showPlaceFailure('missingNumber')
  await runLookup(findAddress(draft), found => {
    const latest = readDraft()
    if (addressOf(latest) !== addressOf(draft)) return
    const changes = found ? applyGeocodedAddress(latest, found, true) : {}
    changeDraft(changes)
    if (changes.pinFor) haptic('success')
    else showPlaceFailure('addressNotFound')
  })
}

/** The owner has moved the map under the pin. */
export async function moveMap(pin: Position, { isWide = false } = {}) {
  changeDraft(movePin(readDraft(), pin, isWide))
  const draft = readDraft()
  if (draft.pinSetAt) return
  await runLookup(findNames(draft, true), answer => {
    if (!answer) return
    const found = isWide ? undefined : streetLineFromGeocodedPlace(answer.place, answer.address)
    const latest = readDraft()
    changeDraft(applyPlaceNames(latest, { ...answer, found }))
    if (readDraft() !== latest) haptic('light')
  })
}

/** Called when the step opens with a pin. */
export const namePin = () =>
  runLookup(findNames(readDraft(), false), found => found && changeDraft(applyPlaceNames(readDraft(), found)), false)

/**
 * Called when the owner leaves the step. Looks up the address, unless a search has set the pin for it. Returns whether
 * the pin is far from its address.
 */
export async function checkPlace(isWanted: () => boolean): Promise<boolean> {
  commitAddress()
  const asked = placeKey(readDraft())
  // Starts while an older lookup is pending, so that the owner waits only once for a silent geocoder.
  const question = findAll(readDraft())
  await pendingLookup()
  if (!isWanted()) return false
  const isSame = placeKey(readDraft()) === asked
  const isFar = await runLookup(isSame ? question : findAll(readDraft()), ([found, names, list]) => {
    if (names) changeDraft(applyPlaceNames(readDraft(), names))
    if (found) changeDraft(applyGeocodedAddress(readDraft(), found, false))
    const latest = readDraft()
    const named = townOfAddress(list, addressOf(latest), latest.city)
    return isPinFar(latest, { found, named, around: list?.townNamedIn(townOf(latest)) })
  })
  // A map that was still moving has changed the pin meanwhile.
  return isFar ?? (isWanted() && checkPlace(isWanted))
}

const placeKey = (draft: OfferDraft) => [addressOf(draft), townOf(draft), draft.lat, draft.lng].join('|')

function findAll(draft: OfferDraft) {
  const isFound = draft.pinBy === 'app' && isPinForAddress(draft)
  const address = isComplete(draft) && !isFound ? findAddress(draft) : null
  return Promise.all([address, findNames(draft, false), loadTownList()])
}

/** Moves the pin to the device; returns whether that worked. Unasked, it shows no errors and sets only a first pin. */
export async function goToDevice({ isAsked }: { isAsked: boolean }): Promise<boolean> {
  const address = addressOf(readDraft())
  const isFound = await runLookup(
    locate(isAsked),
    ({ isAllowed, device, place, list }) => {
      if (!device) {
        if (isAsked) showPlaceFailure(isAllowed ? 'locationFailed' : 'locationDenied')
        return false
      }
      const draft = readDraft()
      const names = namesAt(device.pin, place, draft)
      const named = townOfAddress(list, address, draft.city)
      const line = streetLineFromGeocodedPlace(place)
      changeDraft(applyDeviceLocation(draft, { ...device, names, line, address, named }, isAsked))
      return true
    },
    isAsked,
  )
  return isFound ?? false
}

async function locate(isAsked: boolean) {
  const isAllowed = await ensureLocationPermission({ mayAsk: true, isWanted: isAsked })
  const device = isAllowed ? await findDevice(isAsked) : null
  const [place, list] = await Promise.all([device && findPlace(device.pin), loadTownList()])
  return { isAllowed, device, place, list }
}

export function chooseCity(city: string) {
  cancelLookups()
  changeDraft({ ...strictPlace(city), ...centreOfStrictCity(city), ...noPlacement })
}

/** In km, from the middle of a district to its houses. */
const DISTRICT_REACH = 3

/** Moves the pin to the centre of the district, unless it is at the house already and only the name was wrong. */
export function chooseDistrict(city: string, name: string) {
  const place = strictPlace(city, name)
  const { district, localityCountry } = place
  changeDraft({ ...place, isDistrictPicked: true })
  return runLookup(
    findPin(`${district}, ${city}`, localityCountry).catch(() => null),
    found => {
      const [known] = pointsOfDistrict(city, district)
      const middle = found ?? (known && { lat: known.latitude, lng: known.longitude })
      if (!middle) return showPlaceFailure('districtNotFound', { district, city })
      const draft = readDraft()
      if (isPinRight(draft) && kmFrom(draft, middle) <= DISTRICT_REACH) return
      changeDraft({ ...middle, ...noPlacement, isDistrictPicked: true })
    },
  )
}
