import { formatApproxKm } from './formatApproxKm'

test('rounds to 0.1 km below 10 km, else to whole km, and shows a dash for an invalid distance', () => {
  const inPolish = [0, 0.04, 0.96, 3.46, 9.96, 12.6, NaN, -1].map(km => formatApproxKm(km, 'pl'))
  expect(inPolish).toEqual(['0,1', '0,1', '1', '3,5', '10', '13', '—', '—'])
  expect(formatApproxKm(3.46, 'en')).toBe('3.5')
})
