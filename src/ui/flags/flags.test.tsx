import { render, screen } from '@testing-library/react-native'

import { CountryChipHangingFlag, UserRegionFlag } from '.'

const flags = () => screen.queryAllByText(/./).map(({ props }) => props.children)

test.each([
  ['+49 30 901820', 'PL', '🇩🇪'],
  ['Brak numeru', 'DE', '🇩🇪'],
  ['  ', 'TH', '🇹🇭'],
  ['12', 'PL', '🇵🇱'],
  [undefined, 'POL', '🏳️'],
])('the phone "%s" with the fallback country %s shows the flag %s', async (phone, fallbackIso, flag) => {
  render(<UserRegionFlag phone={phone} fallbackIso={fallbackIso} />)
  expect(await screen.findByText(flag)).toBeOnTheScreen()
})

test.each([
  [' pl', ['🇵🇱']],
  ['POL', []],
  [undefined, []],
])('a chip with the country code "%s" shows the flags %j', (iso, expected) => {
  render(<CountryChipHangingFlag iso={iso} />)
  expect(flags()).toEqual(expected)
})
