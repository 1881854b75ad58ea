import { getCountryCallingCode } from 'libphonenumber-js/max'

import { countryLabelInOwnLanguage } from '../countryNames'

/** The member states of the European Union first, then the others. */
export const ALLOWED_PHONE_COUNTRIES = [
  ...['AT', 'BE', 'BG', 'HR', 'CY', 'CZ', 'DK', 'EE', 'FI', 'FR', 'DE', 'GR', 'HU', 'IE'],
  ...['IT', 'LV', 'LT', 'LU', 'MT', 'NL', 'PL', 'PT', 'RO', 'SK', 'SI', 'ES', 'SE'],
  ...['GB', 'NO', 'CH', 'IS', 'LI', 'US', 'UA', 'AL', 'BA', 'MK', 'ME', 'RS', 'MD'],
] as const

export type PhoneCountry = (typeof ALLOWED_PHONE_COUNTRIES)[number]

export const ALLOWED_PHONE_COUNTRY_SET: ReadonlySet<string> = new Set(ALLOWED_PHONE_COUNTRIES)

export const isAllowedPhoneCountry = (code: string | null | undefined): code is PhoneCountry =>
  ALLOWED_PHONE_COUNTRY_SET.has(code ?? '')

/** Digits only: "48" for Poland. */
export const dialCodeFor = (country: PhoneCountry): string => getCountryCallingCode(country)

/** The region of the device when its numbers are allowed, else Poland. */
export function getDeviceRegionCountry(): PhoneCountry {
  try {
    const { locale } = new Intl.DateTimeFormat().resolvedOptions()
    const region = /-([a-z]{2})$/i.exec(locale)?.[1]?.toUpperCase()
    return isAllowedPhoneCountry(region) ? region : 'PL'
  } catch {
    return 'PL'
  }
}

const REGIONAL_INDICATOR_A = 0x1f1e6
const WHITE_FLAG = '\u{1F3F3}\uFE0F'

export function flagEmojiFromIso2(code: string | null | undefined): string {
  const letters = (code ?? '').toUpperCase().replace(/[^A-Z]/g, '')
  if (letters.length !== 2) return WHITE_FLAG
  return String.fromCodePoint(...[...letters].map(letter => REGIONAL_INDICATOR_A + letter.charCodeAt(0) - 65))
}

/** The country's name in its own language, in capitals by that language's rules. */
export function countryLabelInOwnLanguageUpper(text: string): string {
  const code = text.trim().toUpperCase()
  if (!/^[A-Z]{2}$/.test(code)) return code
  const name = countryLabelInOwnLanguage(code)
  try {
    return name.toLocaleUpperCase(`${code.toLowerCase()}-${code}`)
  } catch {
    return name.toUpperCase()
  }
}
