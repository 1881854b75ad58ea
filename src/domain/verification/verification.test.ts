/*
 * Covers the land register number from typing to the badge: formatting and validation, court
 * lookup by prefix, parsing of the verification record, and the rule for a verified listing. The
 * cases run on plain values, with the real court table and the real translations.
 */
import {
  applyLandRegistryPrefix,
  getCourtByLandRegistryPrefix,
  getLandRegistryPrefixSuggestions,
  isValidLandRegistryNumber,
  normalizeLandRegistryNumber,
} from './landRegistryNumber'
import { isOfferLegallyVerified } from './offerVerification'
import { getRejectionReasonLabel, parseOfferLegalVerificationView } from './verificationView'

test('formats a land-register number while it is typed, and validates it', () => {
  // Eight digits already bring the second slash, before the check digit is typed. Stray letters
  // among the digits are dropped, and digits past the ninth are cut off. In "w1a2" the 1 stands
  // before the second letter, so it is skipped and "WA2" remains.
  const shapes = {
    wa4n000123456: 'WA4N/00012345/6',
    'WA4N/0001': 'WA4N/0001',
    wa4n: 'WA4N',
    'WA4N 00012345': 'WA4N/00012345/',
    'wa4n/000a12345/b6789': 'WA4N/00012345/6',
    '12wa4n1': 'WA4N/1',
    w1a2: 'WA2',
    '12-ż': '',
  }
  for (const [typed, shape] of Object.entries(shapes)) expect(normalizeLandRegistryNumber(typed)).toBe(shape)
  // Validation doesn't format first, so lower case fails here although typing would have corrected
  // it.
  const numbers = ['WA4N/00012345/6', ' ', 'WA4N/00012345/', 'wa4n/00012345/6']
  expect(numbers.map(isValidLandRegistryNumber)).toEqual([true, true, false, false])
})

test('suggests courts for a typed prefix, and applies the chosen one', () => {
  const suggest = (typed: string) => getLandRegistryPrefixSuggestions(typed).map(({ prefix }) => prefix)
  expect(suggest('')).toEqual([])
  expect(suggest('k')).toEqual(['KR1P', 'KR1K', 'KR1C', 'KI1L'])
  // This is the default limit, not the number of matches; the table has one more court with these
  // letters.
  expect(suggest('WA')).toHaveLength(12)
  expect(getCourtByLandRegistryPrefix('WA4N/0001')?.courtName).toContain('Mokotowa')
  // An incomplete prefix finds no court, even when several begin with it.
  expect(['WA4', 'XX1X/1'].map(getCourtByLandRegistryPrefix)).toEqual([null, null])
  expect(applyLandRegistryPrefix('WA4N/00012345/6', 'KR1P')).toBe('KR1P/00012345/6')
  expect(applyLandRegistryPrefix('WA', 'KR1P')).toBe('KR1P/')
})

test('normalizes a verification record, and reads an unknown status as NONE', () => {
  // The id comes from the second argument, because the record has none. Without a review time, the
  // verified status alone doesn't make the listing legally safe.
  expect(parseOfferLegalVerificationView({ status: 'verified', landRegistryNumber: ' ' }, 5)).toMatchObject({
    offerId: 5,
    status: 'VERIFIED',
    landRegistryNumber: null,
    isLegalSafeVerified: false,
  })
  expect(parseOfferLegalVerificationView({ status: 'VERIFIED', reviewedAt: 'x' }, 5).isLegalSafeVerified).toBe(true)
  // "APPROVED" is a badge status in `isOfferLegallyVerified`, but not one of the four statuses of
  // this view.
  const { status, rejection } = parseOfferLegalVerificationView(
    { status: 'APPROVED', rejection: { reasonCode: 'kw_not_found', reasonText: ' ' } },
    5,
  )
  expect([status, rejection]).toEqual(['NONE', { reasonCode: 'KW_NOT_FOUND', reasonText: null }])
  expect(getRejectionReasonLabel('KW_NOT_FOUND')).toBe('Nie znaleziono księgi w EKW')
  expect(getRejectionReasonLabel('X')).toBe('Inny powód')
})

test.each([
  [{ isLegalSafeVerified: 'TAK' }, true],
  [{ legalCheckStatus: ' land_registry_verified ' }, true],
  [{ isLegalSafeVerified: false, legalVerification: { status: 'VERIFIED' } }, true],
  [{ legalCheckStatus: '', legalVerificationStatus: 'SAFE' }, true],
  [{ legalCheckStatus: 'REJECTED', legalVerificationStatus: 'SAFE' }, false],
  [{ isLegalSafeVerified: false }, false],
  [null, false],
])('the listing %j is legally verified: %s', (offer, isVerified) => {
  expect(isOfferLegallyVerified(offer)).toBe(isVerified)
})
