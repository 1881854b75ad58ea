import { type Offer } from './offer'

/** Amenities of a property, by the service's field names. */
export const AMENITIES = [
  'hasBalcony',
  'hasGarden',
  'hasElevator',
  'hasParking',
  'isFurnished',
  'isTwoLevel',
  'hasStorage',
  'petsAllowed',
  'airConditioning',
] as const

export type Amenity = (typeof AMENITIES)[number]

const recordOf = <Name extends string, Value>(names: readonly Name[], valueOf: (name: Name, index: number) => Value) =>
  Object.fromEntries(names.map((name, index) => [name, valueOf(name, index)])) as Record<Name, Value>

export const eachAmenity = <Value>(valueOf: (name: Amenity) => Value) => recordOf(AMENITIES, valueOf)

/** Amenities that owners enter in the wizard and the editor, in the order in which the editor names changes. */
export const ENTERED_AMENITIES = [
  'hasBalcony',
  'hasParking',
  'hasStorage',
  'hasElevator',
  'hasGarden',
  'isTwoLevel',
  'isFurnished',
] as const satisfies readonly Amenity[]

export type EnteredAmenity = (typeof ENTERED_AMENITIES)[number]

export const eachEnteredAmenity = <Value>(valueOf: (name: EnteredAmenity) => Value) =>
  recordOf(ENTERED_AMENITIES, valueOf)

/** A bitmask with one bit for each amenity, so that filters need a single comparison. */
export type AmenityFlags = number

const BITS = recordOf(AMENITIES, (_, index): AmenityFlags => 1 << index)

/** Services send these flags in different forms. */
const isOfferFlagSet = (value: unknown) => value === true || value === 1 || value === 'true' || value === '1'

export const amenityFlags = (names: readonly Amenity[]): AmenityFlags =>
  names.reduce((all, name) => all | BITS[name], 0)

export const hasAmenity = ({ amenities }: { amenities: AmenityFlags }, name: Amenity): boolean =>
  (amenities & BITS[name]) !== 0

export function readAmenities(offer: Offer): AmenityFlags {
  let flags = 0
  for (let index = 0; index < AMENITIES.length; index++) {
    if (isOfferFlagSet(offer[AMENITIES[index]!])) flags |= 1 << index
  }
  return flags
}
