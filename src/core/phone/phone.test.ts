/*
 * Checks the phone rules with the real libphonenumber metadata, and the country helpers with fixed
 * examples. The number functions come straight from './numbers', because the index leaves them out
 * to keep the library out of the main code. The expected values depend on that metadata, so an
 * update of the library can change which numbers pass.
 */
import { getCountryCallingCode } from 'libphonenumber-js/max'

import {
  buildE164FromNational,
  formatPhoneForDisplay,
  inferCountryFromPhone,
  mergePhoneIntoUser,
  normalizePhoneE164,
  parseInternationalPhone,
  parseStoredPhoneToLine,
} from './numbers'
import {
  ALLOWED_PHONE_COUNTRIES,
  countryLabelInOwnLanguage,
  countryLabelInOwnLanguageUpper,
  dialCodeFor,
  extractRawPhoneFromApi,
  flagEmojiFromIso2,
  formatNationalAsYouType,
  getDeviceRegionCountry,
  userHasDialablePhone,
} from '.'

/**
 * A valid number of a country outside the allowed list, so it passes `isValid` and fails only the
 * check of the country.
 */
const RUSSIAN = '+7 912 345 67 89'

// Nine digits without a plus are read as Polish first, so "43 827 12 34" becomes +48438271234.
// With 11 digits, "48500600700" skips that reading and only gets a plus. "+500600700" has a plus
// already, so no Polish reading is tried. A number that can't be normalized is still shown as
// typed from six digits on, which is why "123456" stays and "12345" gives way to the placeholder.
test.each([
  // typed, E.164, shown, can be called
  ['+48 500 600 700', '+48500600700', '+48 500 600 700', true],
  ['48500600700', '+48500600700', '+48 500 600 700', true],
  ['500-600-700', '+48500600700', '+48 500 600 700', true],
  ['43 827 12 34', '+48438271234', '+48 43 827 12 34', true],
  ['+4930123456', '+4930123456', '+49 30 123456', true],
  ['+500600700', null, '+500600700', true],
  // Reads as Polish by its first digits, but nobody has such a number.
  ['+48 100 000 000', null, '+48 100 000 000', true],
  [RUSSIAN, null, RUSSIAN, true],
  [' 123456 ', null, '123456', true],
  ['12345', null, 'Brak numeru', false],
  ['Brak numeru', null, 'Brak numeru', false],
  ['  ', null, 'Brak numeru', false],
  [null, null, 'Brak numeru', false],
])('normalizes the phone %p to %p and shows it as %p', (text, e164, shown, isDialable) => {
  expect(normalizePhoneE164(text)).toBe(e164)
  expect(formatPhoneForDisplay(text)).toBe(shown)
  expect(userHasDialablePhone(text)).toBe(isDialable)
})

test('splits a stored number into country and digits for editing, and joins them again', () => {
  expect(parseStoredPhoneToLine('+49 30 123456')).toEqual({ iso: 'DE', nationalDigits: '30123456' })
  // The digits of a number that isn't allowed are dropped, so the editor starts empty with the
  // fallback country.
  expect(parseStoredPhoneToLine(RUSSIAN, 'CZ')).toEqual({ iso: 'CZ', nationalDigits: '' })
  expect(inferCountryFromPhone('+49 30 123456')).toBe('DE')
  expect(inferCountryFromPhone('Brak numeru', 'DE')).toBe('DE')
  expect(formatNationalAsYouType('500 600 700')).toBe('500600700')
  expect(buildE164FromNational('PL', '500-600-700')).toBe('+48500600700')
  // Without digits there is nothing to parse; six digits do parse, but are too short to be valid
  // in Poland.
  expect([buildE164FromNational('PL', ''), buildE164FromNational('PL', '500600')]).toEqual([null, null])
})

test('parseInternationalPhone tells whether the country of a number is allowed', () => {
  expect(parseInternationalPhone(' +48 500 600 700 ')).toEqual({ e164: '+48500600700', isAllowed: true })
  expect(parseInternationalPhone(RUSSIAN)).toEqual({ e164: '+79123456789', isAllowed: false })
  // This function assumes no country, so a number without a plus can't be read.
  expect(parseInternationalPhone('500600700')).toBeNull()
})

test('extractRawPhoneFromApi returns the first phone field that has a value', () => {
  // The text 'null' and blanks count as missing, and a numeric value is turned into text.
  expect(extractRawPhoneFromApi({ phone: 'null', contactPhone: ' ', mobile: 48500600700 })).toBe('48500600700')
  expect(extractRawPhoneFromApi({ user: { contactPhone: ' 1 ' } })).toBe('1')
  expect(extractRawPhoneFromApi([])).toBeNull()
})

test('mergePhoneIntoUser sets the phone only if the user has none', () => {
  const user = { phone: 'Brak numeru' }
  expect(mergePhoneIntoUser(user, '500600700')).toEqual({ phone: '+48 500 600 700' })
  // `toBe` compares identity: an unchanged user must remain the same object.
  expect(mergePhoneIntoUser(user, RUSSIAN)).toBe(user)
  // Six digits count as a phone here although they are no valid number, so the user's own entry
  // isn't overwritten.
  const reachable = { phone: '123456' }
  expect(mergePhoneIntoUser(reachable, '500600700')).toBe(reachable)
})

// Only two letters after a hyphen at the end count as a region, so 'de' and 'es-419' have none.
// 'ru-RU' has one that isn't allowed.
test.each([
  ['en-US', 'US'],
  ['ru-RU', 'PL'],
  ['de', 'PL'],
  ['es-419', 'PL'],
])('with the device locale %s, the default country is %s', (locale, expected) => {
  const format = { resolvedOptions: () => ({ locale }) } as Intl.DateTimeFormat
  const spy = jest.spyOn(Intl, 'DateTimeFormat').mockReturnValue(format)
  expect(getDeviceRegionCountry()).toBe(expected)
  spy.mockRestore()
})

// The table of codes is written by hand, and this catches a wrong entry.
test('dialCodeFor returns the same codes as libphonenumber', () => {
  expect(ALLOWED_PHONE_COUNTRIES.map(dialCodeFor)).toEqual(
    ALLOWED_PHONE_COUNTRIES.map(iso => getCountryCallingCode(iso)),
  )
})

test('returns the flag of a country, and its name in its own language', () => {
  expect(['pl', 'P-L', 'POL', 'P', '', null].map(flagEmojiFromIso2)).toEqual(['🇵🇱', '🇵🇱', '🏳️', '🏳️', '🏳️', '🏳️'])
  expect(['SE', 'AT', 'QQ'].map(countryLabelInOwnLanguage)).toEqual(['Sverige', 'Österreich', 'QQ'])
  // Turkish rules turn "i" into "İ", which plain `toUpperCase` would not do. Text that isn't two
  // letters comes back in capitals.
  expect([' tr', 'pol', ''].map(countryLabelInOwnLanguageUpper)).toEqual(['TÜRKİYE', 'POL', ''])
})
