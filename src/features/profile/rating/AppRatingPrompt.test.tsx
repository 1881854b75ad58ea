import { act, fireEvent, screen } from '@testing-library/react-native'

import { recordPositiveAppMoment } from '@/core/rating'
import { fakeStorage } from '@/platform/storage/fake'
import { press, renderScreen, wait } from '@/testing/renderScreen'

import { AppRatingPrompt } from './AppRatingPrompt'

jest.useFakeTimers()

const KEY = '@brontavi:appRating:v1'
const saved = () => JSON.parse(fakeStorage.values[KEY] ?? '{}')

/** The third start, a week after the first. */
async function start() {
  fakeStorage.values[KEY] = JSON.stringify({ installAt: Date.now() - 7 * 86_400_000, sessions: 2 })
  renderScreen(<AppRatingPrompt />)
  await wait(0)
  expect(screen.queryByText('Podoba Ci się Brontavi?')).toBeNull()
  await act(() => recordPositiveAppMoment('offer_published'))
  await wait(0)
}

test.each([
  [5, 'Dziękujemy!', { sessions: 3, softDeclines: 0, completedAt: expect.any(Number) }],
  [2, 'Dziękujemy za szczerość', { sessions: 3, softDeclines: 1, completedAt: null }],
])('asks right after a positive moment, and saves the outcome of %d stars', async (stars, thanks, state) => {
  await start()
  await press('Tak, bardzo!')
  fireEvent.press(screen.getAllByRole('radio')[stars - 1]!)
  await wait(0)
  expect(screen.getByText(thanks)).toBeOnTheScreen()
  expect(saved()).toMatchObject(state)
  fireEvent.press(screen.getAllByRole('button', { name: 'Zamknij' })[0]!)
  await wait(500)
  expect(screen.queryByText(thanks)).toBeNull()
})

test("closing the dialog without stars postpones the next one, but doesn't count as a soft decline", async () => {
  await start()
  await press('Tak, bardzo!')
  await press('Zamknij')
  expect(saved()).toMatchObject({ softDeclines: 0, completedAt: null, lastPromptAt: expect.any(Number) })
})
