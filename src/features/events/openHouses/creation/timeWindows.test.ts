import { countSlots, endHoursAfter, makeWindow, toSlots, withMode, withStart } from './timeWindows'

const day = new Date(2030, 4, 6)
const window = (startHour: string, endHour: string) => ({ ...makeWindow(day, 'SLOT_60'), startHour, endHour })

test.each([
  [
    ['10:00', '14:00'],
    [1, 8, 4],
  ],
  [
    ['10:00', '10:30'],
    [1, 1, 0],
  ],
  [
    ['10:00', '11:30'],
    [1, 3, 1],
  ],
  [
    ['08:00', '20:00'],
    [1, 24, 12],
  ],
] as const)('the window %j has %j slots in the modes FLEX, SLOT_30 and SLOT_60', ([start, end], counts) => {
  const windows = [window(start, end)]
  expect((['FLEX', 'SLOT_30', 'SLOT_60'] as const).map(mode => countSlots(windows, mode))).toEqual(counts)
})

test("reads the hours in the phone's time zone", () => {
  const [slot] = toSlots([window('10:00', '14:30')])
  expect(slot).toEqual({
    startsAt: new Date(2030, 4, 6, 10).toISOString(),
    endsAt: new Date(2030, 4, 6, 14, 30).toISOString(),
    capacity: 1,
  })
})

test('keeps the end of a window after its start', () => {
  const moved = (start: string) => withStart(window('10:00', '12:00'), start).endHour
  expect([moved('09:00'), moved('11:30'), moved('12:00'), moved('19:30')]).toEqual(['12:00', '12:00', '14:00', '20:00'])
  expect(endHoursAfter('19:00')).toEqual(['19:30', '20:00'])
})

test("resets a capacity that the new visit mode doesn't offer", () => {
  const limits = (capacity: number, mode: 'FLEX' | 'SLOT_30') =>
    withMode([{ ...window('10:00', '12:00'), capacity }], mode)[0]!.capacity
  expect([limits(12, 'FLEX'), limits(1, 'FLEX'), limits(12, 'SLOT_30')]).toEqual([12, 8, 1])
})
