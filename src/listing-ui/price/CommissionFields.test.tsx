import { fireEvent, render, screen } from '@testing-library/react-native'
import { useState } from 'react'

import { type CommissionDraft } from '@/domain/money'

import { CommissionFields, type CommissionFieldsProps } from '.'

let kept: CommissionDraft

type FormProps = Pick<CommissionFieldsProps, 'page' | 'price'> & { start: CommissionDraft }

function Form({ start, ...props }: FormProps) {
  const [value, setValue] = useState(start)
  kept = value
  return <CommissionFields {...props} value={value} onChange={setValue} currency="PLN" />
}

const type = (label: string, text: string) => {
  const field = screen.getByLabelText(label)
  fireEvent(field, 'focus')
  fireEvent.changeText(field, text)
  fireEvent(field, 'blur')
}

test('keeps percentage and amount in sync, also when the price changes', () => {
  render(<Form page="wizard" price="1000000" start={{ percent: '', amount: '' }} />)
  fireEvent.press(screen.getByRole('button', { name: 'Prowizja 2,5%' }))
  type('Kwota z ceny (PLN)', '37000 zł')
  expect(kept.percent).toBe('3,7')
  type('Prowizja', '3')

  screen.rerender(<Form page="wizard" price="2000000" start={kept} />)
  const amount = screen.getByLabelText('Kwota z ceny (PLN)')
  expect(amount).toHaveProp('value', '60000')
  // Nothing was typed, so the commission is what it was.
  fireEvent(amount, 'focus')
  fireEvent(amount, 'blur')
  expect(kept.percent).toBe('3')
})

test('switching from percentage to amount keeps the commission', () => {
  render(<Form page="editor" price="1000000" start={{ percent: '2,5', amount: '', mode: 'percent' }} />)
  expect(screen.getByText('25\u00a0000 PLN')).toBeOnTheScreen()
  fireEvent.press(screen.getByRole('radio', { name: 'Kwota z ceny ofertowej' }))
  expect(kept).toEqual({ percent: '2,5', amount: '25000', mode: 'amount' })
  fireEvent.press(screen.getByRole('button', { name: 'Usuń prowizję' }))
  expect(screen.getByRole('button', { name: 'Bez prowizji' })).toBeOnTheScreen()
})
