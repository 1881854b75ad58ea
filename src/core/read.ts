// Small readers for JSON that comes from the service or from storage.

export type JsonRecord = Record<string, unknown>

export const isRecord = (value: unknown): value is JsonRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** The record, or an empty one in place of anything else. */
export const asRecord = (value: unknown): JsonRecord => (isRecord(value) ? value : {})

/** The first value that isn't null or undefined. An empty string counts. */
export const firstPresent = (...values: unknown[]): unknown =>
  values.find(value => value !== null && value !== undefined)

/** The first value that isn't null, undefined or a blank string. */
export const firstFilled = (...values: unknown[]): unknown =>
  values.find(value => value !== null && value !== undefined && !(typeof value === 'string' && value.trim() === ''))

/** A trimmed string; a number as a string; "" for anything else. */
export function readText(value: unknown): string {
  if (typeof value === 'string') return value.trim()
  return typeof value === 'number' ? String(value) : ''
}

/** Cuts no emoji in half. */
export const truncate = (text: string, length: number): string => text.slice(0, length).replace(/[\uD800-\uDBFF]$/, '')

/** The id as a number, from a number or a numeric text; null for anything that can't be one. */
export function readId(value: unknown): number | null {
  const id = typeof value === 'string' && value.trim() ? Number(value) : value
  return typeof id === 'number' && Number.isSafeInteger(id) && id > 0 ? id : null
}

// Can match in one way only: otherwise, backtracking over a long row of digits would take seconds.
const DECIMAL_NUMBER = /^[+-]?(?=\.?\d)\d*(?:\.\d*)?(?:e[+-]?\d+)?$/i

/** Parses a string that is one decimal number, apart from blanks around it. Otherwise NaN. */
export const readDecimal = (text: string): number => (DECIMAL_NUMBER.test(text.trim()) ? Number(text) : NaN)

/** Reads each item, and leaves out the unreadable ones. Null if `list` isn't an array. */
export const readEach = <Item>(list: unknown, read: (json: unknown) => Item | null): readonly Item[] | null =>
  Array.isArray(list) ? list.map(read).filter(item => item !== null) : null

/** A moment in milliseconds; 0 for anything that isn't a date. */
export function readTime(value: unknown): number {
  const time = typeof value === 'string' ? Date.parse(value) : NaN
  return time > 0 ? time : 0
}

/** The first of the named fields with a string that isn't blank, trimmed. */
export function firstText(record: unknown, ...names: string[]): string | undefined {
  const text = names.map(name => asRecord(record)[name]).find(value => typeof value === 'string' && value.trim() !== '')
  return (text as string | undefined)?.trim()
}
