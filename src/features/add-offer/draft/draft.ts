import { readText } from '@/core/read'
import { eachEnteredAmenity, type EnteredAmenity, type OfferPropertyType, type TransactionType } from '@/domain/listing'
import { type CurrencyCode } from '@/domain/money'
import { hasValidMapCoordinates, noPlacement, type Placement } from '@/domain/places'

type DraftCondition = 'READY' | 'RENOVATION' | 'DEVELOPER'

/** The listing being composed. Amounts, sizes and years are strings, as typed or picked. */
export type OfferDraft = {
  transactionType: TransactionType | ''
  propertyType: OfferPropertyType | ''
  condition: DraftCondition | null

  /** A city with known districts, or "Reszta kraju" with the town as `district`. */
  city: string
  district: string
  localityCountry: string
  localityCountryCode: string
  street: string
  /** Earlier addresses, newest first. They have what `street` leaves out: a hidden house number, the name of the town. */
  addresses: readonly string[]
  lat: number | null
  lng: number | null
  isExactLocation: boolean

  /** In m², like `plotArea`. */
  area: string
  /** The ground around a house; for a plot the same as `area`. */
  plotArea: string
  rooms: string
  /** "Parter" or a number. */
  floor: string
  yearBuilt: string
  heating: string
  apartmentNumber: string
  landRegistryNumber: string

  priceCurrency: CurrencyCode
  /** The total price, or the monthly rent. */
  price: string
  adminFee: string
  deposit: string
  /** With a decimal comma; "0" for none, empty while not given. */
  agentCommissionPercent: string

  title: string
  description: string
  /** Local file URIs in the order shown; the first is the cover. */
  images: readonly string[]
  /** Estimated upload size of each photo in bytes, by URI. */
  imageByteSizes: Readonly<Record<string, number>>
  floorPlan: string | null
} & Record<EnteredAmenity, boolean> &
  Placement

/** Defaults for the facts of a building. Plots always have these. */
export const noBuilding = {
  rooms: '',
  floor: '',
  yearBuilt: '',
  heating: '',
  ...eachEnteredAmenity(() => false),
  apartmentNumber: '',
  landRegistryNumber: '',
} satisfies Partial<OfferDraft>

export const emptyDraft: OfferDraft = {
  transactionType: '',
  propertyType: '',
  condition: null,
  city: 'Warszawa',
  district: 'Bemowo',
  localityCountry: 'Polska',
  localityCountryCode: 'PL',
  street: '',
  addresses: [],
  lat: null,
  lng: null,
  ...noPlacement,
  isExactLocation: true,
  area: '',
  plotArea: '',
  ...noBuilding,
  priceCurrency: 'PLN',
  price: '',
  adminFee: '',
  deposit: '',
  agentCommissionPercent: '',
  title: '',
  description: '',
  images: [],
  imageByteSizes: {},
  floorPlan: null,
}

/** Whether the owner has entered anything that would be lost with the draft. */
export const hasAddOfferDraftProgress = (draft: OfferDraft): boolean =>
  [draft.transactionType, draft.propertyType, draft.title, draft.price, draft.description, draft.street].some(
    text => readText(text) !== '',
  ) ||
  hasValidMapCoordinates(draft.lat, draft.lng) ||
  draft.images.length > 0
