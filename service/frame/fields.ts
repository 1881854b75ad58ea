/*
 * Turns untyped request data into typed values. A `Field` checks and converts one value; functions
 * such as `text` and `decimal` build fields from limits, and `orNull`, `listOf` or `record` wrap
 * other fields. `read` applies a whole shape of them, and the first field that fails throws a
 * refusal that ends the reading.
 */
import { refuse } from './refusal'

/** Reads one value of a request or refuses it, naming the field. */
export type Field<T> = (value: unknown, name: string) => T

/**
 * Derives the result's type from the shape, so that the two can't drift apart.
 */
type Read<Shape> = { [Name in keyof Shape]: Shape[Name] extends Field<infer T> ? T : never }

/**
 * Only names in the shape are read; other keys are dropped. A source that is no object counts as
 * an empty one, so each field decides for itself what absence means.
 */
export function read<Shape extends Record<string, Field<unknown>>>(source: unknown, shape: Shape): Read<Shape> {
  const record = isRecord(source) ? source : {}
  return Object.fromEntries(
    Object.entries(shape).map(([name, field]) => [name, field(record[name], name)]),
  ) as Read<Shape>
}

/**
 * `typeof` also gives 'object' for null and for arrays, hence the two further tests.
 */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/**
 * Only makes the refusal; the caller has to throw it.
 */
const wrong = (name: string, rule: string) => refuse.invalid(`Pole „${name}” ${rule}.`)

/**
 * The leading space lets the result follow a message directly: 0 and 5 give ` od 0 do 5`, 1 and
 * Infinity give ` od 1`, no limits give nothing.
 */
const limits = (min: number, max: number) => {
  if (max === Infinity) return min === -Infinity ? '' : ` od ${min}`
  return ` od ${min} do ${max}`
}

interface Range {
  min?: number
  max?: number
}

/** Trimmed text; by default at least one character. */
export const text =
  ({ min = 1, max = 10_000 }: Range = {}): Field<string> =>
  (value, name) => {
    // Anything but text counts as empty: refused by default, but accepted as '' where `min` is 0.
    const trimmed = typeof value === 'string' ? value.trim() : ''
    if (trimmed.length < min) throw wrong(name, min === 1 ? 'jest wymagane' : `musi mieć co najmniej ${min} znaków`)
    if (trimmed.length > max) throw wrong(name, `może mieć najwyżej ${max} znaków`)
    return trimmed
  }

/** Text exactly as typed. */
export const rawText =
  ({ min = 1, max = 10_000 }: Range = {}): Field<string> =>
  (value, name) => {
    const given = typeof value === 'string' ? value : ''
    text({ min: 0, max })(given, name)
    // Spaces count towards `min` here, so a single space passes the default.
    if (given.length < min) throw wrong(name, min === 1 ? 'jest wymagane' : `musi mieć co najmniej ${min} znaków`)
    return given
  }

/** A number or a numeric text. */
export const decimal =
  ({ min = -Infinity, max = Infinity }: Range = {}): Field<number> =>
  (value, name) => {
    // Blank text is left as text and so refused below, since `Number('')` would be 0. `Number`
    // also takes other notations: '1e3' gives 1000.
    const number = typeof value === 'string' && value.trim() ? Number(value) : value
    if (typeof number !== 'number' || !Number.isFinite(number) || number < min || number > max)
      throw wrong(name, `musi być liczbą${limits(min, max)}`)
    return number
  }

export const whole =
  (range: Range = {}): Field<number> =>
  (value, name) => {
    // Range and type are settled first; then 2.5 fails, and so does anything beyond 2^53 - 1,
    // where neighbouring integers can't be told apart.
    const number = decimal(range)(value, name)
    if (!Number.isSafeInteger(number)) throw wrong(name, 'musi być liczbą całkowitą')
    return number
  }

export const id = whole({ min: 1 })

/**
 * Nothing is converted: 1 and 'true' are refused.
 */
export const flag: Field<boolean> = (value, name) => {
  if (typeof value !== 'boolean') throw wrong(name, 'musi mieć wartość true albo false')
  return value
}

export const oneOf =
  <const Choice extends string>(choices: readonly Choice[]): Field<Choice> =>
  (value, name) => {
    if (!choices.includes(value as Choice)) throw wrong(name, `musi być jedną z wartości: ${choices.join(', ')}`)
    return value as Choice
  }

/** An ISO 8601 text, read as milliseconds. */
export const time: Field<number> = (value, name) => {
  // A number is refused too, even if it is a valid count of milliseconds.
  const parsed = typeof value === 'string' ? Date.parse(value) : NaN
  if (Number.isNaN(parsed)) throw wrong(name, 'musi być datą')
  return parsed
}

export const listOf =
  <T>(field: Field<T>, { min = 0, max = 1000 }: Range = {}): Field<T[]> =>
  (value, name) => {
    if (!Array.isArray(value)) throw wrong(name, 'musi być listą')
    // Checked before the items, so an overlong list is refused without reading them. A bad item is
    // named by its place, such as `photos[2]`.
    if (value.length < min || value.length > max) throw wrong(name, `musi mieć${limits(min, max)} pozycji`)
    return value.map((item, index) => field(item, `${name}[${index}]`))
  }

export const record =
  <Shape extends Record<string, Field<unknown>>>(shape: Shape): Field<Read<Shape>> =>
  (value, name) => {
    // `read` alone would take a wrong value for an empty object.
    if (!isRecord(value)) throw wrong(name, 'musi być obiektem')
    return read(value, shape)
  }

/** Absent, null and blank give null. */
export const orNull =
  <T>(field: Field<T>): Field<T | null> =>
  (value, name) =>
    value == null || (typeof value === 'string' && !value.trim()) ? null : field(value, name)

/** For partial updates: an absent field stays undefined, which leaves its column alone. */
export const ifSent =
  <T>(field: Field<T>): Field<T | undefined> =>
  (value, name) =>
    value === undefined ? undefined : field(value, name)

/**
 * The fallback is returned without passing through `field`. Unlike with `orNull`, text of spaces
 * only still goes to the field.
 */
export const orElse =
  <T>(field: Field<T>, fallback: T): Field<T> =>
  (value, name) =>
    value == null || value === '' ? fallback : field(value, name)

/** The address of a page: anything else could run when it is opened. */
export const webAddress: Field<string> = (value, name) => {
  const address = text({ max: 500 })(value, name)
  // `canParse` comes first because `new URL` throws a TypeError of its own on bad text. The
  // address is returned as typed, only trimmed.
  if (!URL.canParse(address) || !/^https?:$/.test(new URL(address).protocol))
    throw refuse.invalid('Podaj pełny adres strony, zaczynający się od https://.')
  return address
}

export const email: Field<string> = (value, name) => {
  // With `min` 0 an empty value gets the message about e-mail below, not the general one. Lower
  // case makes spellings that differ only in case equal.
  const address = text({ min: 0, max: 254 })(value, name).toLowerCase()
  if (!/^[^\s@<>]+@[^\s@<>]+$/.test(address)) throw refuse.invalid('Podaj poprawny adres e-mail.')
  return address
}

/** A phone number in E.164 form. */
export const phone: Field<string> = (value, name) => {
  const number = text({ max: 20 })(value, name)
  // A plus and 7 to 15 digits, the first not 0; spaces between digits are refused.
  if (!/^\+[1-9]\d{6,14}$/.test(number)) throw refuse.invalid('Podaj numer telefonu z kodem kraju, np. +48500600700.')
  return number
}
