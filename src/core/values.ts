import { isRecord, type JsonRecord } from './read'

/** The first value that is neither missing nor the empty text. 0, false and a text of blanks count. */
export const firstDefined = (...values: unknown[]): unknown =>
  values.find(value => value !== undefined && value !== null && value !== '')

/** A record as it is, or the one that a JSON text holds; anything else counts as an empty record. */
export function parseMaybeJson(value: unknown): JsonRecord {
  const record = typeof value === 'string' ? parseJson(value) : value
  return isRecord(record) ? record : {}
}

/** Parses JSON. Null if there is none, or if it is invalid. */
export function parseJson(text: string | null): unknown {
  try {
    return JSON.parse(text ?? 'null')
  } catch {
    return null
  }
}

/** A finite number above 0, also one written as a text; else null. */
export function parsePositiveInt(value: unknown): number | null {
  const number = Number(String(value ?? '').trim())
  return Number.isFinite(number) && number > 0 ? number : null
}

/** For codes and roles, whose letter case varies. */
export const toUpperText = (value: unknown) =>
  String(value ?? '')
    .trim()
    .toUpperCase()
