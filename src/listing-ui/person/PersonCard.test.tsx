import { fireEvent, render, screen } from '@testing-library/react-native'

import { readPublicProfile } from '@/domain/profiles'
import { Button, OverlayHost } from '@/ui'

import { PersonCard, personTexts, usePersonTrail } from '.'

const people = [
  { id: 1, reviews: Array.from({ length: 7 }, (_, id) => ({ id: id + 1, reviewerId: 2, rating: 4 })) },
  { id: 2, reviews: [{ id: 9, rating: 5, comment: 'Polecam' }] },
].map(readPublicProfile)

function Page() {
  const trail = usePersonTrail()
  return (
    <OverlayHost>
      <Button title="open" onPress={() => trail.open(1)} />
      <PersonCard
        trail={trail}
        profile={people[(trail.personId ?? 0) - 1]}
        known={{ id: 1, name: 'Jan' }}
        texts={personTexts.deals}
        maxReviews={5}
      />
    </OverlayHost>
  )
}

test('opens the author of a review, and goes back to the first person', () => {
  render(<Page />)
  fireEvent.press(screen.getByRole('button', { name: 'open' }))
  expect(screen.getByText('Jan')).toBeOnTheScreen()
  // The rating also counts reviews that aren't listed.
  expect(screen.getByText('(7)')).toBeOnTheScreen()
  const authors = screen.getAllByRole('button', { name: 'Użytkownik #2' })
  expect(authors).toHaveLength(5)

  fireEvent.press(authors[0]!)
  // `known` only applies to the first person.
  expect(screen.queryByText('Jan')).toBeNull()
  expect(screen.getByText('Użytkownik #2')).toBeOnTheScreen()
  expect(screen.getByText('Polecam')).toBeOnTheScreen()
  expect(screen.queryByRole('button', { name: /Użytkownik/ })).toBeNull()

  fireEvent.press(screen.getByRole('button', { name: 'Wstecz' }))
  expect(screen.getByText('Jan')).toBeOnTheScreen()
  expect(screen.queryByRole('button', { name: 'Wstecz' })).toBeNull()
})
