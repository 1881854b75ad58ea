/*
 * Checks the days and times offered for a visit, at the edges where date arithmetic slips.
 */
import { buildHours, buildNextDays } from './visitTimes'

test('lists consecutive days across the end of a month and the change to summer time', () => {
  // Months count from 0, so this is 27 March. Starting at 23:30 proves that the time of day is
  // dropped.
  const days = buildNextDays(new Date(2026, 2, 27, 23, 30), 5)
  expect(days.map(day => [day.getMonth() + 1, day.getDate(), day.getHours()])).toEqual([
    [3, 28, 0],
    [3, 29, 0],
    [3, 30, 0],
    [3, 31, 0],
    [4, 1, 0],
  ])
})

test('offers visits every half hour from 8:00 to 20:00', () => {
  const hours = buildHours()
  expect([hours.length, hours[0], hours[1], hours.at(-2), hours.at(-1)]).toEqual([
    25,
    '08:00',
    '08:30',
    '19:30',
    '20:00',
  ])
})
