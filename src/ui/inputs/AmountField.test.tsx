import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { useState } from 'react'
import { Platform } from 'react-native'

import { AmountField, type AmountFieldProps } from './AmountField'

function Field(props: Partial<AmountFieldProps>) {
  const [value, setValue] = useState('')
  return <AmountField label={`Cena ${value}`} {...props} value={value} onChange={setValue} />
}

/** Returns the text that the field shows, and its value. */
function typeAll(props: Partial<AmountFieldProps>, texts: string[]) {
  render(<Field {...props} />)
  texts.forEach(text => {
    const field = screen.getByLabelText(/^Cena/)
    // "|" marks the caret, which is at the end otherwise.
    const [before = '', after = ''] = text.split('|')
    const selection = { start: before.length, end: before.length }
    fireEvent(field, 'change', { nativeEvent: { text: before + after, selection } })
    fireEvent.changeText(field, before + after)
  })
  const { value, 'aria-label': label } = screen.getByLabelText(/^Cena/).props as Record<string, string>
  return [value, label?.slice(5)]
}

test.each<[string, Partial<AmountFieldProps>, string[], [string, string]]>([
  ['digits only', {}, ['12 5a0,-'], ['1250', '1250']],
  ['a pasted price without its decimals', { isGrouped: true }, ['400 000,50 zł'], ['400 000', '400000']],
  ['a price typed with its decimals', {}, ['450000', '450000,', '450000,5', '450000,50'], ['450000,50', '450000']],
  [
    'a comma typed as a thousands separator',
    { isGrouped: true },
    ['450', '450,', '450,0', '450,00', '450,000'],
    ['450 000', '450000'],
  ],
  ['an area with its decimals', { hasDecimals: true }, ['55,5 m²'], ['55,5', '55,5']],
  [
    'a number that is grouped on the screen, but not in the value',
    { isGrouped: true },
    ['1250000'],
    ['1 250 000', '1250000'],
  ],
  ['a digit typed between groups', { isGrouped: true }, ['1250000', '1 2950 000'], ['12 950 000', '12950000']],
  // Otherwise backspace would get stuck at every blank.
  ['backspace behind a blank', { isGrouped: true }, ['1250000', '1|250 000'], ['250 000', '250000']],
  ['backspace behind a later blank', { isGrouped: true }, ['1250000', '1 250|000'], ['125 000', '125000']],
  ['the same number, pasted without its blank', { isGrouped: true }, ['525000', '525000'], ['525 000', '525000']],
])('takes %s', (_, props, texts, expected) => {
  expect(typeAll(props, texts)).toEqual(expected)
})

test('keeps the caret behind the typed digit on Android, which replaces the whole text', async () => {
  jest.replaceProperty(Platform, 'OS', 'android')
  // In a sheet, the new value arrives one render later.
  const Sheet = () => {
    const [value, setValue] = useState('450000')
    return (
      <AmountField
        label="Cena"
        isGrouped
        value={value}
        onChange={next => void Promise.resolve().then(() => setValue(next))}
      />
    )
  }
  render(<Sheet />)
  const field = screen.getByLabelText('Cena')
  const setSelection = jest.fn()
  const nativeEvent = { text: '4550 000', selection: { start: 2, end: 2 } }
  fireEvent(field, 'change', { nativeEvent, target: { setSelection } })
  fireEvent.changeText(field, nativeEvent.text)
  await act(async () => {})
  expect(field).toHaveProp('value', '4 550 000')
  expect(setSelection.mock.calls).toEqual([[3, 3]])
})
