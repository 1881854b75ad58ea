// The full metadata: with the small one, numbers that nobody can have pass as valid, and as those of other countries.
import { AsYouType, parsePhoneNumberFromString as parse, parsePhoneNumberWithError } from 'libphonenumber-js/max'

import { isRecord } from '../read'
import { isAllowedPhoneCountry, type PhoneCountry } from './countries'

/** A phone number taken apart for editing; without a number the digits are "". */
export type PhoneLine = { iso: PhoneCountry; nationalDigits: string }

type PhoneText = string | null | undefined

/** What a user record shows in place of a missing number; everything here reads it as an empty text. */
export const NO_PHONE = 'Brak numeru'

const MIN_DIALABLE_DIGITS = 6

const digitsOf = (text: string) => text.replace(/\D/g, '')

const contentOf = (text: PhoneText) => {
  const content = text?.trim() ?? ''
  return content === NO_PHONE ? '' : content
}

/** The number in E.164 form; null when it is no valid number of an allowed country. */
export function normalizePhoneE164(text: PhoneText): string | null {
  const content = contentOf(text)
  const digits = digitsOf(content)
  const readings = [parse(content)]
  if (digits && !content.includes('+')) {
    readings.push(parse(`+${digits}`))
    if (digits.length === 9) readings.push(parse(digits, 'PL'))
  }
  return readings.find(number => number?.isValid() && isAllowedPhoneCountry(number.country))?.number ?? null
}

export function formatPhoneForDisplay(text: PhoneText): string {
  const e164 = normalizePhoneE164(text)
  if (e164) return parsePhoneNumberWithError(e164).formatInternational()
  return userHasDialablePhone(text) ? contentOf(text) : NO_PHONE
}

/** Numbers of other countries and odd notations can still be called. */
export const userHasDialablePhone = (text: PhoneText): boolean =>
  digitsOf(contentOf(text)).length >= MIN_DIALABLE_DIGITS

/** A user's phone as the service sends it under one of many names. */
export function extractRawPhoneFromApi(record: unknown): string | null {
  if (!isRecord(record)) return null
  const user = isRecord(record.user) ? record.user : {}
  const candidates = [
    ...[record.phone, record.contactPhone, record.phoneNumber, record.mobile, record.mobilePhone],
    ...[user.phone, user.contactPhone],
  ]
  const texts = candidates.map(value => String(value ?? '').trim())
  return texts.find(text => !['', 'null', 'undefined'].includes(text)) ?? null
}

/** Gives a user without a phone the one given here. The very same record comes back when nothing changes. */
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

/** What the field for the national number shows: bare digits. */
export function formatNationalAsYouType(country: PhoneCountry, text: string): string {
  const typing = new AsYouType(country)
  typing.input(digitsOf(text))
  return typing.getChars()
}

export function buildE164FromNational(country: PhoneCountry, text: string): string | null {
  const number = parse(digitsOf(text), country)
  return number?.isValid() ? number.number : null
}

/** Reads a number with its country code; null when it is not valid. Its country may be one that is not allowed. */
export function parseInternationalPhone(text: string): { e164: string; isAllowed: boolean } | null {
  const number = parse(text.trim())
  return number?.isValid() ? { e164: number.number, isAllowed: isAllowedPhoneCountry(number.country) } : null
}
