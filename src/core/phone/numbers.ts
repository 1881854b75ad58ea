// Import through `loadPhoneRules` only: the library has over 200 kB, and is only needed for typed or new numbers.
//
// With the small metadata, numbers that don't exist pass as valid, some of them as numbers of other countries.
import { parsePhoneNumberFromString as parse, parsePhoneNumberWithError } from 'libphonenumber-js/max'

import { isAllowedPhoneCountry, type PhoneCountry } from './countries'
import { contentOf, digitsOf, NO_PHONE, type PhoneText, userHasDialablePhone } from './texts'

/** A phone number taken apart for editing; without a number the digits are "". */
export type PhoneLine = { iso: PhoneCountry; nationalDigits: string }

/** The number in E.164 form; null when it is no valid number of an allowed country. */
export function normalizePhoneE164(text: PhoneText): string | null {
  const content = contentOf(text)
  const digits = digitsOf(content)
  const readings = [parse(content)]
  if (digits && !content.includes('+')) {
    // As an international number, the Polish landline "43 827 12 34" would be Austrian.
    if (digits.length === 9) readings.push(parse(digits, 'PL'))
    readings.push(parse(`+${digits}`))
  }
  return readings.find(number => number?.isValid() && isAllowedPhoneCountry(number.country))?.number ?? null
}

export function formatPhoneForDisplay(text: PhoneText): string {
  const e164 = normalizePhoneE164(text)
  if (e164) return parsePhoneNumberWithError(e164).formatInternational()
  return userHasDialablePhone(text) ? contentOf(text) : NO_PHONE
}

/** Adds a phone to a user without one. Returns the same object if nothing changes. */
export function mergePhoneIntoUser<User extends { phone: string } | null>(user: User, phone: PhoneText): User {
  const e164 = normalizePhoneE164(phone)
  if (!user || !e164 || userHasDialablePhone(user.phone)) return user
  return { ...user, phone: formatPhoneForDisplay(e164) }
}

export function parseStoredPhoneToLine(text: PhoneText, fallback: PhoneCountry = 'PL'): PhoneLine {
  const e164 = normalizePhoneE164(text)
  const number = e164 ? parse(e164) : undefined
  return number && isAllowedPhoneCountry(number.country)
    ? { iso: number.country, nationalDigits: number.nationalNumber }
    : { iso: fallback, nationalDigits: '' }
}

export const inferCountryFromPhone = (text: PhoneText, fallback: PhoneCountry = 'PL'): PhoneCountry =>
  parseStoredPhoneToLine(text, fallback).iso

export function buildE164FromNational(country: PhoneCountry, text: string): string | null {
  const number = parse(digitsOf(text), country)
  return number?.isValid() ? number.number : null
}

/** Reads a number with its country code; null when it is not valid. Its country may be one that is not allowed. */
export function parseInternationalPhone(text: string): { e164: string; isAllowed: boolean } | null {
  const number = parse(text.trim())
  return number?.isValid() ? { e164: number.number, isAllowed: isAllowedPhoneCountry(number.country) } : null
}
