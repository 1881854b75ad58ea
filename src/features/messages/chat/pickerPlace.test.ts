import { placePicker } from './pickerPlace'

test.each([
  [
    'above a message in the lower part of the window',
    { x: 200, y: 600, width: 180, height: 40 },
    { left: 35, top: 542 },
  ],
  ['below a message in the upper part of the window', { x: 16, y: 200, width: 60, height: 40 }, { left: 16, top: 250 }],
  [
    'above the bottom of the window, even if the message is longer',
    { x: 16, y: 100, width: 60, height: 900 },
    { top: 732 },
  ],
])('places the reaction bar %s', (_, box, place) => {
  expect(placePicker(box, { width: 393, height: 852 })).toMatchObject({ width: 342, ...place })
})

test('fits the reaction bar into a small window', () => {
  const place = placePicker({ x: 250, y: 20, width: 50, height: 40 }, { width: 320, height: 568 })
  expect(place).toMatchObject({ width: 288, left: 16 })
})
