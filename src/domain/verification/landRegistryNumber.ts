import { LAND_REGISTRY_COURTS, type LandRegistryCourt } from './landRegistryCourts'

/** Court department, number and check digit, like "WA4N/00012345/6". */
export const LAND_REGISTRY_REGEX = /^[A-Z]{2}[A-Z\d]{2}\/\d{8}\/\d$/

const PREFIX_LENGTH = 4
const BODY_LENGTH = 8

/** Formats a number while it is typed. */
export function normalizeLandRegistryNumber(typed: string): string {
  const characters = typed.toUpperCase().replace(/[^A-Z\d]/g, '')
  // Two letters, then letters or digits; digits before the second letter are typos.
  const [start = '', first = '', second = '', last = ''] = /^\d*([A-Z]?)\d*([A-Z]?)(.{0,2})/.exec(characters) ?? []
  const prefix = first + second + last
  const digits = characters.slice(start.length).replace(/\D/g, '')
  const body = digits.slice(0, BODY_LENGTH)
  if (!prefix || !body) return prefix
  return body.length < BODY_LENGTH ? `${prefix}/${body}` : `${prefix}/${body}/${digits.charAt(BODY_LENGTH)}`
}

/** An empty text is valid: forms that need a number check that themselves. */
export function isValidLandRegistryNumber(text: string): boolean {
  const number = text.trim()
  return number === '' || LAND_REGISTRY_REGEX.test(number)
}

export const getLandRegistryPrefixInput = (typed: string): string =>
  normalizeLandRegistryNumber(typed).slice(0, PREFIX_LENGTH)

export function getLandRegistryPrefixSuggestions(typed: string, limit = 12): LandRegistryCourt[] {
  const prefix = getLandRegistryPrefixInput(typed)
  return prefix ? LAND_REGISTRY_COURTS.filter(court => court.prefix.startsWith(prefix)).slice(0, limit) : []
}

/** Replaces the prefix of a typed number. */
export function applyLandRegistryPrefix(typed: string, prefix: string): string {
  const [, ...rest] = normalizeLandRegistryNumber(typed).split('/')
  return `${prefix}/${rest.join('/')}`
}

/** Null unless the prefix is complete. */
export const getCourtByLandRegistryPrefix = (typed: string): LandRegistryCourt | null =>
  LAND_REGISTRY_COURTS.find(court => court.prefix === getLandRegistryPrefixInput(typed)) ?? null
