import { isRecord } from '../read'

export type PhoneText = string | null | undefined

/** Stored in user records in place of a missing number. The functions here treat it as an empty string. */
// eslint-disable-next-line no-restricted-syntax -- stands in stored records
export const NO_PHONE = 'Brak numeru'

const MIN_DIALABLE_DIGITS = 6

export const digitsOf = (text: string) => text.replace(/\D/g, '')

export const contentOf = (text: PhoneText) => {
  const content = text?.trim() ?? ''
  return content === NO_PHONE ? '' : content
}

/** True also for numbers of countries that aren't allowed, and for unusual notations. */
export const userHasDialablePhone = (text: PhoneText): boolean =>
  digitsOf(contentOf(text)).length >= MIN_DIALABLE_DIGITS

/** What the field for the national number shows: bare digits, in every country. */
export const formatNationalAsYouType = digitsOf

/** A user's phone as the service sends it under one of many names. */
export function extractRawPhoneFromApi(record: unknown): string | null {
  if (!isRecord(record)) return null
  const user = isRecord(record.user) ? record.user : {}
  const candidates = [
    record.phone,
    record.contactPhone,
    record.phoneNumber,
    record.mobile,
    record.mobilePhone,
    user.phone,
    user.contactPhone,
  ]
  const texts = candidates.map(value => String(value ?? '').trim())
  return texts.find(text => !['', 'null', 'undefined'].includes(text)) ?? null
}
