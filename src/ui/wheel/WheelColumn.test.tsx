import { fireEvent, screen } from '@testing-library/react-native'

import { renderScreen } from '@/testing/renderScreen'

import { WheelColumn } from './WheelColumn'

test.each([
  ['selects the next value', false, [['2']]],
  ['does nothing while disabled', true, []],
])('the increment action of a screen reader %s', (_, disabled, chosen) => {
  const onChange = jest.fn()
  const options = ['1', '2', '3'].map(value => ({ value, label: value }))
  renderScreen(<WheelColumn title="Pokoje" value="1" options={options} onChange={onChange} disabled={disabled} />)
  const column = screen.getByLabelText('Pokoje')
  fireEvent(column, 'accessibilityAction', { nativeEvent: { actionName: 'increment' } })
  expect(onChange.mock.calls).toEqual(chosen)
})
