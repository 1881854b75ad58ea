/*
 * Opens dialogs with `ask` over a rendered `OverlayHost`, ends them with a button press or the
 * fake back action, and checks the promise in `answer` for what the caller receives. Before each
 * test a host with one page text is rendered. Dialogs queue, so the first has to end before the
 * next one, and at last the page, can be seen.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react-native'
import { View } from 'react-native'

import { confirm, type DialogButton, showDialog } from '@/core/dialog'
import { fakeAnnounce } from '@/platform/announce/fake'
import { fakeBackAction } from '@/platform/backAction/fake'

import { Text } from '../Text'
import { InitialA11yFocus } from './InitialA11yFocus'
import { OverlayHost } from './OverlayHost'

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }))
/**
 * The promise is wrapped in an object because an async function adopts a promise it returns:
 * `await ask(...)` would then wait for the answer before the test could press anything.
 */
const ask = (...args: Parameters<typeof showDialog>) => act(async () => ({ answer: showDialog(...args) }))

beforeEach(() => {
  render(
    <OverlayHost>
      <Text>The page</Text>
    </OverlayHost>,
  )
})

test('shows dialogs one after the other, each with its own answer', async () => {
  const pressed: string[] = []
  const buttons: DialogButton[] = [
    { text: 'Anuluj', style: 'cancel' },
    { text: 'Usuń', style: 'destructive', onPress: () => pressed.push('Usuń') },
  ]
  const first = await ask({ title: 'Usunąć?', buttons })
  const second = await ask({ title: 'Gotowe', text: 'Oferta zniknęła.' })
  expect(screen.getByText('Usunąć?')).toBeOnTheScreen()
  expect(screen.queryByText('Gotowe')).toBeNull()
  expect(screen.queryByText('The page')).toBeNull()

  // A double tap answers one question, not the next one too.
  const remove = screen.getByRole('button', { name: 'Usuń' })
  // One `act` around both presses holds back rendering, so the second press still meets the button
  // of the first dialog.
  act(() => {
    fireEvent.press(remove)
    fireEvent.press(remove)
  })
  expect(pressed).toEqual(['Usuń'])
  await expect(first.answer).resolves.toBe(buttons[1])

  expect(screen.getByText('Oferta zniknęła.')).toBeOnTheScreen()
  press('OK')
  await expect(second.answer).resolves.toMatchObject({ text: 'OK' })
  expect(screen.getByText('The page')).toBeOnTheScreen()
})

test('the back action closes a dialog only with canDismiss', async () => {
  const strict = await ask({ title: 'Usunąć?' })
  act(() => void fakeBackAction.press())
  expect(screen.getByText('Usunąć?')).toBeOnTheScreen()
  press('OK')
  await strict.answer

  const free = await ask({ title: 'Oceń nas', canDismiss: true })
  act(() => void fakeBackAction.press())
  await expect(free.answer).resolves.toBeNull()
  expect(screen.queryByText('Oceń nas')).toBeNull()
})

test('confirm returns true only for the agreeing button', async () => {
  const answers: boolean[] = []
  // The back action counts as "no" here: unlike a plain `showDialog`, `confirm` can be dismissed
  // without a button.
  for (const leave of [() => press('Usuń'), () => press('Anuluj'), () => act(() => void fakeBackAction.press())]) {
    const { answer } = await act(async () => ({ answer: confirm({ title: 'Usunąć?', yes: 'Usuń' }) }))
    leave()
    answers.push(await answer)
  }
  expect(answers).toEqual([true, false, false])
})

test('moves the focus of a screen reader to title and text, as one element', async () => {
  jest.useFakeTimers()
  await ask({ title: 'Błąd logowania', text: 'Nieprawidłowy e-mail lub hasło.' })
  act(() => jest.advanceTimersByTime(300))
  const texts = screen.UNSAFE_getByType(InitialA11yFocus)
  expect(fakeAnnounce.readFrom).toHaveLength(1)
  // The noted view is the wrapper itself. A single entry shows that the title inside did not
  // register a second time.
  expect(fakeAnnounce.readFrom[0]).toBe(texts.findByType(View).instance)
  expect(within(texts).getByText('Nieprawidłowy e-mail lub hasło.')).toBeOnTheScreen()
})
