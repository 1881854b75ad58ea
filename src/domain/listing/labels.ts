import { type TextKey, type Translate } from '@/core/i18n'
import { toUpperText } from '@/core/values'

import { readTransactionType } from './transaction'

/** "move-in ready" becomes "MOVE_IN_READY". */
const toCode = (value: unknown) => toUpperText(value).replace(/[\s-]+/g, '_')

type LabelOptions = {
  /** Shown for an unknown or missing value. */
  empty?: string
}

export function formatOfferTransactionTypeLabel(value: unknown, t: Translate): string {
  const type = readTransactionType(value)
  if (!type) return t('offer.shared.emDash')
  return t(type === 'RENT' ? 'offer.shared.transactionTypes.rent' : 'offer.shared.transactionTypes.sale')
}

export type OfferPropertyType = 'FLAT' | 'HOUSE' | 'PLOT' | 'PREMISES'

const propertyTypes = new Map<string, OfferPropertyType>([
  ['APARTMENT', 'FLAT'],
  ['FLAT', 'FLAT'],
  ['STUDIO', 'FLAT'],
  ['HOUSE', 'HOUSE'],
  ['PLOT', 'PLOT'],
  ['LAND', 'PLOT'],
  ['PREMISES', 'PREMISES'],
  ['COMMERCIAL', 'PREMISES'],
  ['OFFICE', 'PREMISES'],
  ['RETAIL', 'PREMISES'],
])

const propertyTypeLabels: Record<OfferPropertyType, TextKey> = {
  FLAT: 'offer.shared.propertyTypes.flat',
  HOUSE: 'offer.shared.propertyTypes.house',
  PLOT: 'offer.shared.propertyTypes.plot',
  PREMISES: 'offer.shared.propertyTypes.premises',
}

export const normalizeOfferPropertyType = (value: unknown): OfferPropertyType | null =>
  propertyTypes.get(toCode(value)) ?? null

export function formatOfferPropertyTypeLabel(value: unknown, t: Translate, { empty }: LabelOptions = {}): string {
  const type = normalizeOfferPropertyType(value)
  return type ? t(propertyTypeLabels[type]) : (empty ?? t('offer.shared.emDash'))
}

/** The conditions that an owner can choose. */
export type OfferConditionForEdit = 'READY' | 'DEVELOPER' | 'TO_RENOVATION'
type OfferCondition = OfferConditionForEdit | 'NEW' | 'VERY_GOOD' | 'GOOD'

const conditionAliases = new Map<string, OfferCondition>([
  ['DEVELOPER_STATE', 'DEVELOPER'],
  ['DEVELOPER_FINISH', 'DEVELOPER'],
  ['DEVELOPER_STANDARD', 'DEVELOPER'],
  ['DEVELOPERS_STATE', 'DEVELOPER'],
  ['DEVELOPERS_FINISH', 'DEVELOPER'],
  ['MOVE_IN_READY', 'READY'],
  ['MOVE_IN', 'READY'],
  ['FINISHED', 'READY'],
  ['RENOVATION', 'TO_RENOVATION'],
  ['TO_RENOVATE', 'TO_RENOVATION'],
  ['NEEDS_RENOVATION', 'TO_RENOVATION'],
  ['FOR_RENOVATION', 'TO_RENOVATION'],
  ['VERYGOOD', 'VERY_GOOD'],
])

const conditionLabels: Record<OfferCondition, TextKey> = {
  READY: 'offer.shared.conditionSegments.READY',
  DEVELOPER: 'offer.shared.conditionSegments.DEVELOPER',
  TO_RENOVATION: 'offer.shared.conditionSegments.TO_RENOVATION',
  NEW: 'offer.shared.conditions.NEW',
  VERY_GOOD: 'offer.shared.conditions.VERY_GOOD',
  GOOD: 'offer.shared.conditions.GOOD',
}

const isCondition = (code: string): code is OfferCondition => Object.hasOwn(conditionLabels, code)

export function normalizeOfferCondition(value: unknown): OfferCondition | null {
  const code = toCode(value)
  return conditionAliases.get(code) ?? (isCondition(code) ? code : null)
}

/** Older listings have finer conditions, which all mean "ready to move in". */
export function normalizeOfferConditionForEdit(value: unknown): OfferConditionForEdit | null {
  const condition = normalizeOfferCondition(value)
  return condition === 'NEW' || condition === 'VERY_GOOD' || condition === 'GOOD' ? 'READY' : condition
}

export function formatOfferConditionLabel(value: unknown, t: Translate, { empty }: LabelOptions = {}): string {
  const condition = normalizeOfferCondition(value)
  return condition ? t(conditionLabels[condition]) : (empty ?? t('offer.shared.noData'))
}

// Owners' choices are stored as Polish labels, others as codes.
const heatingLabels = new Map<string, TextKey>(
  (
    [
      ['offer.shared.heating.district', 'MIEJSKIE', 'DISTRICT', 'CITY', 'CENTRAL'],
      ['offer.shared.heating.gas', 'GAZOWE', 'GAS'],
      ['offer.shared.heating.electric', 'ELEKTRYCZNE', 'ELECTRIC', 'ELECTRICAL'],
      ['offer.shared.heating.heatPump', 'POMPA CIEPŁA', 'POMPA CIEPLA', 'HEAT_PUMP', 'HEATPUMP'],
      ['offer.shared.heating.coalPellet', 'WĘGLOWE/PELLET', 'WEGLOWE/PELLET', 'COAL', 'PELLET', 'COAL_PELLET'],
      ['offer.shared.heating.other', 'INNE', 'OTHER'],
      ['offer.shared.heating.none', 'NONE'],
    ] satisfies [TextKey, ...string[]][]
  ).flatMap(([label, ...values]) => values.map(value => [value, label] as const)),
)

const UNKNOWN_CODE = /^[A-Z\d_]+$/

/** Each stored value with the key of its label in a text group. */
export const HEATING_CHOICES = [
  ['', 'none'],
  ['Miejskie', 'district'],
  ['Gazowe', 'gas'],
  ['Elektryczne', 'electric'],
  ['Pompa Ciepła', 'heatPump'],
  ['Węglowe/Pellet', 'coalPellet'],
  ['Inne', 'other'],
] as const

/** Empty if the listing has no value; free text stays as it is. */
export function formatOfferHeatingLabel(value: unknown, t: Translate): string {
  const text = String(value ?? '').trim()
  const label = heatingLabels.get(text.toUpperCase())
  if (label) return t(label)
  return UNKNOWN_CODE.test(text) ? t('offer.shared.notProvided') : text
}
