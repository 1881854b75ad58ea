import { render, screen } from '@testing-library/react-native'

import { CountryChipHangingFlag, UserRegionFlag } from '.'

const flags = () => screen.queryAllByText(/./).map(({ props }) => props.children)

test.each([
  ['+49 30 901820', 'PL', '🇩🇪'],
  ['Brak numeru', 'DE', '🇩🇪'],
  ['  ', 'TH', '🇹🇭'],
  ['12', 'PL', '🇵🇱'],
  [undefined, 'POL', '🏳️'],
])('the phone %s with the fallback %s shows %s', async (phone, fallbackIso, flag) => {
  render(<UserRegionFlag phone={phone} fallbackIso={fallbackIso} />)
  expect(await screen.findByText(flag)).toBeOnTheScreen()
})

test.each([
  [' pl', ['🇵🇱']],
  ['POL', []],
  [undefined, []],
])('the chip of %s', (iso, expected) => {
  render(<CountryChipHangingFlag iso={iso} />)
  expect(flags()).toEqual(expected)
})
