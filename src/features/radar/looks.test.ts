/*
 * Checks the badge for each kind of deal and the translucent circle colours made from a marker's
 * hex colour.
 */
import { getTransactionBadge, radarPrivacyCircleStyle } from './looks'

test('rent is blue and everything else green', () => {
  expect(getTransactionBadge('rent')).toEqual({ label: 'WYNAJEM', color: '#0A84FF' })
  expect(getTransactionBadge(undefined)).toEqual({ label: 'SPRZEDAŻ', color: '#10b981' })
})

test('the circle of a hidden address takes the colour of its marker', () => {
  expect(radarPrivacyCircleStyle('#0A84FF', true)).toEqual({
    strokeColor: 'rgba(10, 132, 255, 0.550)',
    fillColor: 'rgba(10, 132, 255, 0.140)',
    strokeWidth: 1.6,
  })
  // The short form doubles each digit: "#0af" is read as "#00aaff", which gives 0, 170 and 255.
  expect(radarPrivacyCircleStyle('#0af', false)).toMatchObject({
    strokeColor: 'rgba(0, 170, 255, 0.320)',
    strokeWidth: 1,
  })
})
