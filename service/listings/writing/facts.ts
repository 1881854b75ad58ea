import { eachAmenity } from '@/domain/listing/amenities'
import { isAgentCommissionAccount } from '@/domain/money/agentAccounts'
import { LAND_REGISTRY_REGEX } from '@/domain/verification/landRegistryNumber'

import { type UserRow } from '../../accounts/store'
import { httpErrors } from '../../lib/httpErrors'
import {
  type Field,
  MAX_MONEY,
  decimal,
  flag,
  integer,
  nullable,
  oneOf,
  optional,
  read,
  text,
  webAddress,
  withDefault,
} from '../../lib/validation'

/** Accepts numbers as people type them: "1 200,50". */
const typed =
  <T>(field: Field<T>): Field<T> =>
  (value, name) =>
    field(typeof value === 'string' ? value.replace(/\s/g, '').replace(',', '.') : value, name)

const metres = typed(decimal({ min: 0, max: 1e7 }))

const money: Field<number> = (value, name) => Math.round(typed(decimal({ min: 0, max: MAX_MONEY }))(value, name))

const price: Field<number> = (value, name) => {
  const amount = money(value, name)
  if (amount === 0) throw httpErrors.invalid('Cena musi być większa od zera.')
  return amount
}

/** For fields where 0 means "none". */
const orNone =
  (field: Field<number>): Field<number | null> =>
  (value, name) =>
    nullable(field)(value, name) || null

const condition: Field<'READY' | 'DEVELOPER' | 'TO_RENOVATION'> = (value, name) => {
  const given = oneOf(['READY', 'DEVELOPER', 'RENOVATION', 'TO_RENOVATION'])(value, name)
  return given === 'RENOVATION' ? 'TO_RENOVATION' : given
}

export const commission: Field<number> = (value, name) => {
  // No maximum: a month's rent plus VAT is already 123 % of a rent.
  const percent = typed(decimal({ min: 0 }))(value, name)
  if (percent > 0 && percent < 0.5) throw httpErrors.invalid('Prowizja agenta to 0% albo co najmniej 0,5% ceny.')
  return percent
}

/** Whether the owner of a listing may ask for a commission. */
export const mayTakeCommission = ({ role, isPartner }: Pick<UserRow, 'role' | 'isPartner'>) =>
  isAgentCommissionAccount({ role, isPartner: Boolean(isPartner) })

export const commissionOfOthers = () => httpErrors.invalid('Prowizję może podać tylko konto agenta.')

export const landRegistryNumber: Field<string> = (value, name) => {
  const number = text({ max: 40 })(value, name)
  if (LAND_REGISTRY_REGEX.test(number)) return number
  throw httpErrors.invalid('Podaj numer księgi wieczystej w postaci WA4M/00012345/6.')
}

/** Can't be changed after creation. */
const kind = {
  transactionType: oneOf(['SELL', 'RENT']),
  propertyType: oneOf(['FLAT', 'HOUSE', 'PLOT', 'PREMISES']),
}

const needed = {
  title: text({ max: 200 }),
  area: metres,
  price,
  city: text({ max: 120 }),
  district: text({ max: 120 }),
  lat: decimal({ min: -90, max: 90 }),
  lng: decimal({ min: -180, max: 180 }),
}

const further = {
  description: text({ min: 0, max: 20_000 }),
  priceCurrency: oneOf(['PLN', 'EUR']),
  plotArea: orNone(metres),
  rooms: orNone(integer({ min: 0, max: 1000 })),
  floor: nullable(integer({ min: -9, max: 200 })),
  totalFloors: orNone(integer({ min: 0, max: 200 })),
  yearBuilt: nullable(integer({ min: 1000, max: 2100 })),
  condition: withDefault(condition, 'READY'),
  heating: nullable(text({ max: 60 })),
  ...eachAmenity(() => flag),
  adminFee: orNone(money),
  deposit: orNone(money),
  agentCommissionPercent: nullable(commission),
  localityCountry: text({ max: 120 }),
  localityCountryCode: text({ min: 2, max: 2 }),
  street: nullable(text({ max: 200 })),
  buildingNumber: nullable(text({ max: 20 })),
  apartmentNumber: nullable(text({ max: 20 })),
  landRegistryNumber: nullable(landRegistryNumber),
  isExactLocation: flag,
  videoUrl: nullable(webAddress),
}

type IfSent<Shape> = { [Name in keyof Shape]: Shape[Name] extends Field<infer T> ? Field<T | undefined> : never }

const eachIfSent = <Shape extends Record<string, Field<unknown>>>(shape: Shape) =>
  Object.fromEntries(Object.entries(shape).map(([name, field]) => [name, optional(field)])) as IfSent<Shape>

const newListing = { ...kind, ...needed, ...eachIfSent(further) }
const change = eachIfSent({ ...needed, ...further })

/** Apps send the price twice. `priceAmount` is always a plain number. */
const withPrice = (body: Record<string, unknown>) => ({ ...body, price: body.priceAmount ?? body.price })

export const readNewFacts = (body: Record<string, unknown>) => read(withPrice(body), newListing)
export type NewFacts = ReturnType<typeof readNewFacts>

export const readChangedFacts = (body: Record<string, unknown>) => read(withPrice(body), change)
export type ChangedFacts = ReturnType<typeof readChangedFacts>
