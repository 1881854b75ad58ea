import { countryLabelInOwnLanguage } from '../countryNames'

/** The calling codes of the allowed countries: the member states of the European Union first, then the others. */
// prettier-ignore
const dialCodes = {
  AT: '43', BE: '32', BG: '359', HR: '385', CY: '357', CZ: '420', DK: '45', EE: '372', FI: '358', FR: '33',
  DE: '49', GR: '30', HU: '36', IE: '353', IT: '39', LV: '371', LT: '370', LU: '352', MT: '356', NL: '31',
  PL: '48', PT: '351', RO: '40', SK: '421', SI: '386', ES: '34', SE: '46',
  GB: '44', NO: '47', CH: '41', IS: '354', LI: '423', US: '1', UA: '380',
  AL: '355', BA: '387', MK: '389', ME: '382', RS: '381', MD: '373',
}

export type PhoneCountry = keyof typeof dialCodes

export const ALLOWED_PHONE_COUNTRIES = Object.keys(dialCodes) as readonly PhoneCountry[]

export const ALLOWED_PHONE_COUNTRY_SET: ReadonlySet<string> = new Set(ALLOWED_PHONE_COUNTRIES)

export const isAllowedPhoneCountry = (code: string | null | undefined): code is PhoneCountry =>
  ALLOWED_PHONE_COUNTRY_SET.has(code ?? '')

/** Digits only: "48" for Poland. */
export const dialCodeFor = (country: PhoneCountry): string => dialCodes[country]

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
