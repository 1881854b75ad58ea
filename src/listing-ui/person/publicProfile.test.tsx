import { fireEvent, render, screen } from '@testing-library/react-native'

import { ProfilePublicHeader } from './ProfilePublicHeader'
import { ProfileReputationBlock } from './ProfileReputationBlock'

test('shows the agency of agents only, and a placeholder for a missing name', () => {
  render(<ProfilePublicHeader user={{ name: 'Jan', role: 'AGENT', companyName: 'Dom' }} idLabel="ID: 4" />)
  for (const text of ['Jan', 'Dom', 'Agent Brontavi', 'ID: 4']) expect(screen.getByText(text)).toBeOnTheScreen()
  render(<ProfilePublicHeader user={{ type: 'PRIVATE', role: 'AGENT', companyName: 'Dom' }} />)
  expect(screen.getByText('Użytkownik')).toBeOnTheScreen()
  expect(screen.queryByText('Dom')).toBeNull()
})

test('shows the distribution of ratings when pressed', () => {
  const reviews = [4, 4, 4, 5].map(rating => ({ rating }))
  render(<ProfileReputationBlock reviews={reviews} reviewsCountLabel={count => `Opinie: ${count}`} />)
  expect(screen.getByText('4.3')).toBeOnTheScreen()
  expect(screen.getByText('Opinie: 4')).toBeOnTheScreen()
  expect(screen.queryAllByText('3')).toHaveLength(0)
  fireEvent.press(screen.getByRole('button', { name: 'Pokaż rozkład ocen' }))
  expect(screen.getAllByText('3')).toHaveLength(2)
})
