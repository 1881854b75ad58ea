/*
 * Checks the exact links and share text of a listing, and the order of the years in the picker.
 */
import { settings } from '@/settings'

import { buildOfferLandingPageUrl, buildOfferShareMessage, SITE_ORIGIN, siteOriginOf } from './offerLinks'
import { buildYearBuiltPickerValues } from './yearBuilt'

test("derives the website's origin from the URL of the API", () => {
  // "/api" is cut in any letter case with all that follows, but the host "api.a.pl" stays, because
  // its "/api" follows another slash.
  const origins = ['https://a.pl/api/', 'https://a.pl/x/API/v2', 'https://api.a.pl//', 'https://a.pl']
  expect(origins.map(siteOriginOf)).toEqual(['https://a.pl', 'https://a.pl/x', 'https://api.a.pl', 'https://a.pl'])
  // The encoded slash keeps the id in one path segment.
  expect(buildOfferLandingPageUrl(' 1/2 ')).toBe(`${SITE_ORIGIN}/o/1%2F2`)
})

test('the share message contains title, price and link', () => {
  const { message, url } = buildOfferShareMessage({ title: ' Dom ', priceLine: ' 900 zł', offerId: 7 })
  expect(url).toBe(`${SITE_ORIGIN}/o/7`)
  expect(message.split('\n')).toEqual([
    'Dom — 900 zł',
    '',
    url,
    '',
    `Brontavi™ — oferty, negocjacje Dealroom i czat w jednym miejscu. Ten link działa z wiadomości, maila i social media · ${settings.siteOrigin}`,
  ])
})

test('the picker for the year built goes from this year back to 1850', () => {
  const year = new Date().getFullYear()
  const values = buildYearBuiltPickerValues()
  // The empty choice comes before the years.
  expect([values[0], values[1], values.at(-1)]).toEqual(['', String(year), '1850'])
})
