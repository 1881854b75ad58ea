import { readDecimal } from '@/core/read'

import { InvalidFieldError } from './fieldNames'
import { httpErrors } from './httpErrors'
import { type Wording } from './i18n/say'

/** Returns the parsed value of a request's field. Throws an error that names the field. */
export type Field<T> = (value: unknown, name: string) => T

type Read<Shape> = { [Name in keyof Shape]: Shape[Name] extends Field<infer T> ? T : never }

export function read<Shape extends Record<string, Field<unknown>>>(source: unknown, shape: Shape): Read<Shape> {
  const record = isRecord(source) ? source : {}
  return Object.fromEntries(
    Object.entries(shape).map(([name, field]) => [name, field(record[name], name)]),
  ) as Read<Shape>
}

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

const grouped = (limit: number) => limit.toLocaleString('pl')

function numberRule(min: number, max: number): Wording {
  if (min === -Infinity) return 'podaj liczbę'
  if (max === Infinity) return `podaj liczbę, co najmniej ${grouped(min)}`
  return `podaj liczbę od ${grouped(min)} do ${grouped(max)}`
}

interface Range {
  min?: number
  max?: number
}

/** Fields that allow at least this length may have line breaks. */
const LONG = 500

// SQLite ends a text at a NUL character: "admin@example.com\0x" would pass for the address before it.
const CONTROL = /\p{Control}/u
const CONTROL_IN_LINES = /[^\P{Control}\n\r\t]/u

/** Text exactly as typed; by default at least one character. */
export const rawText =
  ({ min = 1, max = 10_000 }: Range = {}): Field<string> =>
  (value, name) => {
    const given = typeof value === 'string' ? value : ''
    if (given.length < min)
      throw new InvalidFieldError(name, min === 1 ? 'uzupełnij to pole' : `wpisz więcej (najmniej znaków: ${min})`)
    if (given.length > max) throw new InvalidFieldError(name, `skróć ten tekst (najwięcej znaków: ${max})`)
    if ((max < LONG ? CONTROL : CONTROL_IN_LINES).test(given))
      throw new InvalidFieldError(name, 'usuń niewidoczne znaki')
    return given
  }

/** Line breaks from word processors. */
const LINE_ENDS = /[\v\f\u0085\u2028\u2029]/g
// Control characters in pasted text. NUL stays in and is rejected by `rawText`.
const UNSEEN = /[^\P{Control}\0\n\r\t]+/gu
const BREAKS = /[\n\r\t]+/g
/** Bidirectional control characters, which would reverse the text next to a name or title. */
const TURNS = /[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g
const SEEN = /[^\s\p{Default_Ignorable_Code_Point}\p{Control}\u2800]|\0/u

const isBlank = (text: string) => !SEEN.test(text)

/** Trimmed text without invisible characters. */
export const text =
  (range: Range = {}): Field<string> =>
  (value, name) => {
    const given = typeof value === 'string' && !isBlank(value) ? value : ''
    const lines = given.replace(LINE_ENDS, '\n').replace(UNSEEN, '')
    const isShort = (range.max ?? Infinity) < LONG
    return rawText(range)((isShort ? lines.replace(BREAKS, ' ').replace(TURNS, '') : lines).trim(), name)
  }

/** A number or a numeric text. */
export const decimal =
  ({ min = -Infinity, max = Infinity }: Range = {}): Field<number> =>
  (value, name) => {
    const number = typeof value === 'string' ? readDecimal(value) : value
    if (typeof number !== 'number' || !Number.isFinite(number) || number < min || number > max)
      throw new InvalidFieldError(name, numberRule(min, max))
    return number
  }

export const integer =
  (range: Range = {}): Field<number> =>
  (value, name) => {
    const number = decimal(range)(value, name)
    if (!Number.isSafeInteger(number)) throw new InvalidFieldError(name, 'podaj liczbę całkowitą')
    return number
  }

export const id = integer({ min: 1 })

export const MAX_MONEY = 1e12
export const price = integer({ min: 1, max: MAX_MONEY })

export const flag: Field<boolean> = (value, name) => {
  if (typeof value !== 'boolean') throw new InvalidFieldError(name, 'wybierz „tak” albo „nie”')
  return value
}

export const oneOf =
  <const Choice extends string>(choices: readonly Choice[]): Field<Choice> =>
  (value, name) => {
    if (!choices.includes(value as Choice))
      throw new InvalidFieldError(name, `wybierz jedną z możliwości: ${choices.join(', ')}`)
    return value as Choice
  }

const [EARLIEST, LATEST] = [Date.UTC(1970), Date.UTC(2100)]

/** An ISO 8601 text. Returns ms. */
export const time: Field<number> = (value, name) => {
  const parsed = typeof value === 'string' ? Date.parse(value) : NaN
  if (!(parsed >= EARLIEST && parsed < LATEST)) throw new InvalidFieldError(name, 'podaj datę')
  return parsed
}

export const arrayOf =
  <T>(field: Field<T>, { min = 0, max = 1000 }: Range = {}): Field<T[]> =>
  (value, name) => {
    if (!Array.isArray(value)) throw new InvalidFieldError(name, 'podaj listę')
    if (value.length < min || value.length > max)
      throw new InvalidFieldError(name, `podaj listę o długości od ${min} do ${max}`)
    return value.map((item, index) => field(item, `${name}[${index}]`))
  }

export const record =
  <Shape extends Record<string, Field<unknown>>>(shape: Shape): Field<Read<Shape>> =>
  (value, name) => {
    if (!isRecord(value)) throw new InvalidFieldError(name, 'podaj rekord')
    return read(value, shape)
  }

/** Null if the value is absent, null or blank. */
export const nullable =
  <T>(field: Field<T>): Field<T | null> =>
  (value, name) =>
    value == null || (typeof value === 'string' && isBlank(value)) ? null : field(value, name)

/** For partial updates: an absent field stays undefined, which leaves its column alone. */
export const optional =
  <T>(field: Field<T>): Field<T | undefined> =>
  (value, name) =>
    value === undefined ? undefined : field(value, name)

export const withDefault =
  <T>(field: Field<T>, fallback: T): Field<T> =>
  (value, name) =>
    value == null || value === '' ? fallback : field(value, name)

/** An http(s) address. Others, such as `javascript:`, could run code when opened. */
export const webAddress: Field<string> = (value, name) => {
  const address = text({ max: 500 })(value, name)
  if (/\s/.test(address) || !URL.canParse(address) || !/^https?:$/.test(new URL(address).protocol))
    throw httpErrors.invalid('Podaj pełny adres strony, zaczynający się od https://.')
  return address
}

export const email: Field<string> = (value, name) => {
  const address = text({ min: 0, max: 254 })(value, name).toLowerCase()
  if (!/^[^\s@<>]+@[^\s@<>]+$/.test(address)) throw httpErrors.invalid('Podaj poprawny adres e-mail.')
  return address
}

/** A phone number in E.164 form. */
export const phone: Field<string> = (value, name) => {
  const number = text({ max: 20 })(value, name)
  if (!/^\+[1-9]\d{6,14}$/.test(number))
    throw httpErrors.invalid('Podaj numer telefonu z kodem kraju, np. +48500600700.')
  return number
}
