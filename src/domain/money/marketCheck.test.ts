/*
 * Checks the comparison with city averages and the rental yield; the expected numbers depend on
 * the averages in `marketCheck.ts`.
 */
import { marketCheck, pricePerSquareMetre, yearlyYield } from '.'

// Radom isn't listed and uses 12 000: 11 460 per m² is −4.5%, which rounds to −4 and stays
// "usual".
test.each([
  ['Warszawa', 1_000_000, 50, { percent: 21, level: 'high' }],
  [' Łódź ', 400_000, 50, { percent: -6, level: 'low' }],
  ['Warszawa', 783_750, 50, { percent: -5, level: 'low' }],
  ['Radom', 573_000, 50, { percent: -4, level: 'usual' }],
  ['Radom', 0, 50, null],
  ['Radom', 573_000, NaN, null],
])('compares with the average in %s: %d PLN for %d m² is %j', (city, pricePln, area, expected) => {
  expect(marketCheck({ city, pricePln, area })).toEqual(expected)
  expect(pricePerSquareMetre(pricePln, area) === null).toBe(expected === null)
})

test('yearlyYield subtracts the monthly fee from the rent, and is never negative', () => {
  const flat = { pricePln: 500_000, area: 50, city: 'Poznań' }
  // (50 × 55 − 500) × 12 is 27 000 a year, 5.4% of the price.
  expect(yearlyYield(flat, 500)).toBeCloseTo(5.4)
  expect([yearlyYield(flat, 2750), yearlyYield({ ...flat, area: 0 }, 0)]).toEqual([0, 0])
})
