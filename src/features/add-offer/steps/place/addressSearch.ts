import { inTime } from '@/core/wait'
import { type FoundAddress, isPinFarFrom, isPinRight, readPosition, takeFoundAddress, townOf } from '@/domain/places'
import { haptic } from '@/platform/haptics'

import { type OfferDraft } from '../../draft/draft'
import { onNewDraft } from '../../draft/onNewDraft'
import { ADD_OFFER_STREET_MIN } from '../../draft/stepRules'
import { useOfferStore } from '../../draft/store'
import { findAddress, findNamedTown, findPlace, findTown, namesAt } from '../../geocoder'
import { readPlace, readVillage, writePlace } from './addressLine'
import { fingerIsUp } from './finger'
import { lookUp, usePlaceFinder, workUnderWay } from './lookUp'
import { sayFailure } from './sayFailure'

const isComplete = ({ street, isExactLocation }: OfferDraft) =>
  street.length >= ADD_OFFER_STREET_MIN && (!isExactLocation || /\d/.test(street))

/** The owner asks for the address. */
export async function searchAddress() {
  const { street } = readPlace()
  if (street.length < ADD_OFFER_STREET_MIN) return
  if (!isComplete(readPlace())) return sayFailure('missingNumber')
  await lookUp(async isNewest => {
    const found = await find(readPlace())
    const place = readPlace()
    if (!isNewest() || place.street !== street) return
    if (found && take(place, found, true)) haptic('success')
    else sayFailure('addressNotFound')
  })
}

/** The owner has left the field, perhaps for a button that would move when the place changes. */
export async function searchTypedAddress() {
  await workUnderWay()
  const place = readPlace()
  if (!isComplete(place) || place.pinFor === place.street) return
  const isUp = fingerIsUp()
  // Whoever goes on meanwhile shares its answer.
  await lookUp(async isNewest => void (await search(isNewest, isUp)), false)
}

/**
 * The owner goes on: an address for which the pin doesn't stand yet is looked up. Then both are compared, for the pin may
 * stand elsewhere.
 */
export async function checkAddress() {
  await workUnderWay()
  await lookUp(async isNewest => {
    const found = isComplete(readPlace()) ? await search(isNewest) : null
    await namePlace(isNewest)
    const place = readPlace()
    const named = await findNamedTown(place.street, place.city)
    const isElsewhere = (found && isPinFarFrom(found, place)) || (named && named.name !== townOf(place))
    if (isNewest()) usePlaceFinder.setState({ isFar: isPinRight(place) && Boolean(isElsewhere) })
  })
}

/** Of a pin that was set before. */
export const checkPlace = () => lookUp(namePlace)

async function search(isNewest: () => boolean, until?: Promise<unknown>) {
  const { street } = readPlace()
  const found = await find(readPlace())
  await until
  const place = readPlace()
  if (!isNewest() || place.street !== street) return null
  if (found && place.pinFor !== street) take(place, found, false)
  return found
}

/** Whether the pin stands for the address now. Until then the street line is left as it was typed. */
function take(place: OfferDraft, found: FoundAddress, isAsked: boolean) {
  const patch = takeFoundAddress(place, found, isAsked)
  if (patch.pinFor) writePlace(patch)
  else useOfferStore.getState().updateDraft(patch)
  return Boolean(patch.pinFor)
}

let last: { question: string; answer: Promise<FoundAddress | null> } | undefined
onNewDraft(() => (last = undefined))

/** Whoever leaves the field to go on asks twice for the same. */
async function find(place: OfferDraft) {
  const question = [place.street, townOf(place), place.localityCountry].join('|')
  if (last?.question !== question) last = { question, answer: findAddress(place) }
  // It asks several times, and a device that doesn't answer would hold the owner up with each.
  const found = await inTime(last.answer)
  if (!found) last = undefined
  return found
}

/**
 * The pin tells city and district, unless they were picked. A village that no geocoder knows can't be picked: the address
 * names it, unless the device only happened to be there.
 */
async function namePlace(isNewest: () => boolean) {
  const place = readPlace()
  const pin = readPosition(place.lat, place.lng)
  if (!pin || place.isDistrictPicked) return
  const names = namesAt(pin, await findPlace(pin), place)
  const isKnown = townOf(names) !== ''
  const isMeant = place.pinBy !== 'device' || isPinRight(place)
  const village = !isKnown && isMeant ? readVillage({ orStreet: townOf(place) === '' }) : ''
  // A town that we know lies elsewhere.
  if (!isKnown && (!village || (await findTown(village)))) return
  if (isNewest()) useOfferStore.getState().updateDraft(isKnown ? names : { ...names, district: village })
}
