/*
 * Checks `ListPage` from the outside, by the texts it shows and the presses that get through.
 * `Page` fills in the required props, and each test overrides only what it is about. The first
 * tests cover which state is visible, the next the end of a refresh, and the last two the presses
 * that follow a move of the rows. They depend on elapsed time, so the clock is faked and moved by
 * hand.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'
import House from 'lucide-react-native/icons/house'
import { useState } from 'react'
import { RefreshControl, type RefreshControlProps } from 'react-native'

import { Text } from '../Text'
import { Touchable } from '../Touchable'
import { ListPage, type ListPageProps } from './ListPage'

beforeEach(() => jest.useFakeTimers())

const Page = (props: Partial<ListPageProps<string>>) => (
  <ListPage
    rows={undefined}
    keyOf={row => row}
    renderItem={({ item }) => <Text>{item}</Text>}
    onRefresh={() => Promise.resolve()}
    empty={{ icon: House, title: 'Brak ofert' }}
    {...props}
  />
)

/**
 * The text that identifies each state. The waiting one is the label of a spinner, so `shown` also
 * searches by label.
 */
const states = { waiting: 'Wczytywanie', failed: 'Brak sieci', empty: 'Brak ofert', rows: 'Dom' }
/**
 * Collects every visible state, not just the first, so that the tests also fail if two show at
 * once.
 */
const shown = () =>
  Object.entries(states)
    .filter(([, text]) => screen.queryByText(text) ?? screen.queryByLabelText(text))
    .map(([state]) => state)

test.each<[string, Partial<ListPageProps<string>>]>([
  ['waiting', {}],
  ['failed', { failure: 'Brak sieci' }],
  ['empty', { rows: [] }],
  // A failed reload keeps the rows.
  ['empty', { rows: [], failure: 'Brak sieci' }],
  ['rows', { rows: ['Dom'], failure: 'Brak sieci' }],
])('shows only the state "%s" for %j', (state, props) => {
  render(<Page {...props} />)
  expect(shown()).toEqual([state])
})

test('keeps showing a failure until the retry has finished', () => {
  const page = render(<Page failure="Brak sieci" />)
  // Stands for a running retry: `rows` and `failure` are both undefined, as in a first load, yet
  // the error has to stay instead of the spinner.
  page.rerender(<Page />)
  expect(shown()).toEqual(['failed'])
  page.rerender(<Page rows={['Dom']} />)
  expect(shown()).toEqual(['rows'])
})

test('ends pull-to-refresh when loading has finished, even with an error', async () => {
  let fail = () => {}
  // The promise callback runs at once, so `fail` can reject the load as soon as `onRefresh` has
  // been called.
  const load = () => new Promise((_, reject) => (fail = () => reject(new Error('offline'))))
  render(<Page rows={['Dom']} onRefresh={load} />)
  const control = () => screen.UNSAFE_getByType(RefreshControl).props as RefreshControlProps
  act(() => control().onRefresh?.())
  expect(control().refreshing).toBe(true)
  await act(async () => fail())
  expect(control().refreshing).toBe(false)
})

test("ignores presses on a row that has just moved, unless the user's own press moved it", async () => {
  const pressed: string[] = []
  function Houses({ rows }: { rows: string[] }) {
    const [isTurned, setIsTurned] = useState(false)
    const turn = () => setIsTurned(!isTurned)
    const choose = (row: string) => (row === 'Odwróć' ? turn() : pressed.push(row))
    const renderItem = ({ item }: { item: string }) => <Touchable label={item} onPress={() => choose(item)} />
    return <Page rows={isTurned ? rows.toReversed() : rows} renderItem={renderItem} />
  }
  // The empty async `act` lets pending promises and state updates settle without moving the fake
  // clock.
  const press = async (row: string) => {
    fireEvent.press(screen.getByRole('button', { name: row }))
    await act(async () => {})
  }
  const page = render(<Houses rows={['Odwróć', 'Dom']} />)
  // A new row at the end doesn't move the others.
  page.rerender(<Houses rows={['Odwróć', 'Dom', 'Loft']} />)
  await press('Dom')
  page.rerender(<Houses rows={['Odwróć', 'Willa', 'Dom']} />)
  await press('Willa')
  await act(() => jest.advanceTimersByTimeAsync(500))
  await press('Willa')
  // The user's own press reverses the rows to Dom, Willa, Odwróć, so the press on Dom right after
  // it counts.
  await press('Odwróć')
  await press('Dom')
  page.rerender(<Houses rows={['Odwróć', 'Loft', 'Dom']} />)
  // The device's clock is set back.
  jest.setSystemTime(Date.now() - 60_000)
  await press('Loft')
  expect(pressed).toEqual(['Dom', 'Willa', 'Dom', 'Loft'])
})

test('ignores the second tap of a double tap if another row has moved there', async () => {
  function Hearts() {
    const [rows, setRows] = useState(['Dom', 'Loft', 'Willa'])
    const remove = (row: string) => setRows(rows.filter(other => other !== row))
    return <Page rows={rows} renderItem={({ item }) => <Touchable label={item} onPress={() => remove(item)} />} />
  }
  render(<Hearts />)
  const tap = async (pageY: number) => {
    // Presses whatever row is first now: Dom, then Loft in its place. The second tap comes 150 ms
    // later and 4 points lower, so it must not remove Loft. After a longer pause, a tap does.
    fireEvent.press(screen.getAllByRole('button')[0]!, { nativeEvent: { pageX: 300, pageY } })
    await act(() => jest.advanceTimersByTimeAsync(150))
  }
  await tap(100)
  await tap(104)
  expect(screen.getAllByRole('button')).toHaveLength(2)
  await act(() => jest.advanceTimersByTimeAsync(300))
  await tap(100)
  expect(screen.getAllByRole('button')).toHaveLength(1)
})
