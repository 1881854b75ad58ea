import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { showDialog } from '@/core/dialog'
import { backActionStandIn } from '@/platform/backAction/standIn'

import { Text } from '../Text'
import { OverlayHost } from './OverlayHost'
import { Sheet } from './Sheet'

beforeEach(() => jest.useFakeTimers())

/** A page with two sheets; the second one opens over the first. */
function show(open: string[], offer: string | null = 'Mieszkanie') {
  const closed = jest.fn()
  const page = (names: string[], title: string | null) => (
    <OverlayHost>
      <Text>The page</Text>
      <Sheet isOpen={names.includes('first')} onClose={() => closed('first')} title="First">
        {title && <Text>{title}</Text>}
      </Sheet>
      <Sheet isOpen={names.includes('second')} onClose={() => closed('second')} closeLabel="Zamknij wybór">
        <Text>Second</Text>
      </Sheet>
    </OverlayHost>
  )
  const view = render(page(open, offer))
  return { closed, update: (names: string[], title: string | null) => view.rerender(page(names, title)) }
}

test('every way out asks the owner, who alone closes the sheet', () => {
  const { closed } = show(['first'])
  expect(screen.queryByText('The page')).toBeNull()
  fireEvent.press(screen.getByRole('button', { name: 'Zamknij' }))
  act(() => void backActionStandIn.press())
  expect(closed.mock.calls).toEqual([['first'], ['first']])
  expect(screen.getByText('Mieszkanie')).toBeOnTheScreen()
})

test('leaves with the content that it had, and gives the page back at once', () => {
  const { update } = show(['first'])
  update([], null)
  expect(screen.getByText('The page')).toBeOnTheScreen()
  expect(screen.queryByText('Mieszkanie')).toBeNull()
  expect(screen.getByText('Mieszkanie', { includeHiddenElements: true })).toBeOnTheScreen()
  act(() => jest.advanceTimersByTime(300))
  expect(screen.queryByText('Mieszkanie', { includeHiddenElements: true })).toBeNull()
  // With nothing open, the back action is left to the page.
  expect(backActionStandIn.press()).toBe(false)
})

test('reopened while it leaves, it stays', () => {
  const { update } = show(['first'])
  update([], null)
  update(['first'], 'Dom')
  act(() => jest.advanceTimersByTime(1000))
  expect(screen.getByText('Dom')).toBeOnTheScreen()
})

test('the uppermost layer has the say', () => {
  const { closed, update } = show(['first'])
  update(['first', 'second'], 'Mieszkanie')
  expect(screen.queryByText('Mieszkanie')).toBeNull()
  fireEvent.press(screen.getByRole('button', { name: 'Zamknij wybór' }))
  expect(closed.mock.calls).toEqual([['second']])

  act(() => void showDialog({ title: 'Na pewno?' }))
  expect(screen.queryByText('Second')).toBeNull()
  act(() => void backActionStandIn.press())
  expect(closed).toHaveBeenCalledTimes(1)
  fireEvent.press(screen.getByRole('button', { name: 'OK' }))
  expect(screen.getByText('Second')).toBeOnTheScreen()
})
