// Small readers for JSON that comes from the service or from storage.

export type JsonRecord = Record<string, unknown>

export const isRecord = (value: unknown): value is JsonRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** The record, or an empty one in place of anything else. */
export const asRecord = (value: unknown): JsonRecord => (isRecord(value) ? value : {})

/** The first value that is there at all. An empty text counts and ends the search. */
export const firstPresent = (...values: unknown[]): unknown =>
  values.find(value => value !== null && value !== undefined)

/** The first value that says something: missing values and blank texts are skipped. */
export const firstFilled = (...values: unknown[]): unknown =>
  values.find(value => value !== null && value !== undefined && !(typeof value === 'string' && value.trim() === ''))

/** A text without blanks around it; a number as text; the empty text for anything else. */
export function readText(value: unknown): string {
  if (typeof value === 'string') return value.trim()
  return typeof value === 'number' ? String(value) : ''
}

/** The first characters of a text. No emoji is cut in half. */
export const truncate = (text: string, length: number): string => text.slice(0, length).replace(/[\uD800-\uDBFF]$/, '')

/** The id as a number, from a number or a numeric text; null for anything that can't be one. */
export function readId(value: unknown): number | null {
  const id = typeof value === 'string' && value.trim() ? Number(value) : value
  return typeof id === 'number' && Number.isSafeInteger(id) && id > 0 ? id : null
}

// One way through any text: where digits could be cut in several, a long row of them would take seconds.
const DECIMAL_NUMBER = /^[+-]?(?=\.?\d)\d*(?:\.\d*)?(?:e[+-]?\d+)?$/i

/** The number that the whole text is, blanks around it aside; NaN when it is none. */
export const readDecimal = (text: string): number => (DECIMAL_NUMBER.test(text.trim()) ? Number(text) : NaN)

/** What can be read of a list; null when there is none. */
export const readEach = <Item>(list: unknown, read: (json: unknown) => Item | null): readonly Item[] | null =>
  Array.isArray(list) ? list.map(read).filter(item => item !== null) : null

/** A moment in milliseconds; 0 for anything that isn't a date. */
export function readTime(value: unknown): number {
  const time = typeof value === 'string' ? Date.parse(value) : NaN
  return time > 0 ? time : 0
}

/** The first of the named fields that holds a text which is not blank, trimmed. */
export function firstText(record: unknown, ...names: string[]): string | undefined {
  const text = names.map(name => asRecord(record)[name]).find(value => typeof value === 'string' && value.trim() !== '')
  return (text as string | undefined)?.trim()
}
