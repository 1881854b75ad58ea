import { fireEvent, render, screen } from '@testing-library/react-native'
import { type ComponentProps } from 'react'

import { ClosedOfferOverlay } from './ClosedOfferOverlay'

const show = (props: Partial<ComponentProps<typeof ClosedOfferOverlay>>) =>
  render(<ClosedOfferOverlay visible reason="SOLD" headline="Sprzedane" subline="Za późno" {...props} />)

test('shows owners other texts than visitors', () => {
  const onGoBack = jest.fn()
  show({ reason: 'EXPIRED', onGoBack })
  expect(screen.getByText('Sprzedane')).toBeOnTheScreen()
  expect(screen.getByText(/^Ta oferta nie przyjmuje już kontaktu/)).toBeOnTheScreen()
  fireEvent.press(screen.getByRole('button', { name: 'Wróć do Rivezo' }))
  expect(onGoBack).toHaveBeenCalled()

  show({ isOwner: true, onGoBack })
  expect(screen.getByText('Twoja nieruchomość została sprzedana')).toBeOnTheScreen()
  expect(screen.getByText(/^Transakcja została sfinalizowana/)).toBeOnTheScreen()
  expect(screen.getByRole('button', { name: 'Wróć do panelu' })).toBeOnTheScreen()

  show({ isOwner: true, reason: 'UNKNOWN_CLOSED' })
  expect(screen.getByText('Twoja oferta jest zakończona')).toBeOnTheScreen()
  expect(screen.getByText('Oferta nie jest widoczna na rynku.')).toBeOnTheScreen()
  expect(screen.queryByRole('button')).toBeNull()
})

test('renders nothing over an open listing', () => {
  show({ visible: false })
  expect(screen.toJSON()).toBeNull()
})
