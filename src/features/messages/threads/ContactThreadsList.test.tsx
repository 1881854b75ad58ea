import { act, fireEvent, screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { blockUser } from '@/data/blocks'
import { fakeHttp, type Reply } from '@/platform/http/fake'
import { storage } from '@/platform/storage'
import { BUYER, makeSampleThread, makeThread } from '@/testing/fixtures'
import { press, renderScreen, type, wait } from '@/testing/renderScreen'

import { FloatingChatsDock } from '../dock/FloatingChatsDock'
import { ContactThreadsList } from './ContactThreadsList'
import { sortContactThreads, useContactThreadPrefsStore } from './threadPrefs'

const KEY = 'brontavi.contact.thread.prefs.v1'

const names = ['Anna', 'Beata', 'Celina', 'Dorota', 'Ewa']
const thread = (id: number) => makeSampleThread({ id, peerUserId: id, peerUserName: names[id - 1], unread: 3 * id })

let threads: object[]
let deleted: Reply

beforeEach(async () => {
  jest.useFakeTimers()
  useAuthStore.setState({ user: null })
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  useContactThreadPrefsStore.setState({ hydrated: false, order: [], hidden: [], aliases: {} })
  threads = [1, 2, 3, 4, 5].map(thread)
  deleted = { json: {} }
  fakeHttp.answer = ({ method }) => (method === 'DELETE' ? deleted : { json: { threads } })
})

async function open() {
  renderScreen(
    <>
      <ContactThreadsList />
      <FloatingChatsDock />
    </>,
  )
  await wait(500)
}

const listed = () =>
  screen.queryAllByText(new RegExp(`^(${names.join('|')}|Agent)$`)).map(({ props }) => props.children)
const confirm = async (button: string) => {
  fireEvent.press(screen.getAllByRole('button', { name: button }).at(-1)!)
  await wait(500)
}

test("lists threads without a place in the user's order last, newest first", () => {
  const all = [3, 9, 1, 7, 5].map(id => makeThread({ id }))
  const sorted = (order: number[], hidden: number[] = []) =>
    sortContactThreads(all, { order, hidden }).map(({ id }) => id)
  expect(sorted([])).toEqual([3, 9, 1, 7, 5])
  expect(sorted([1, 4, 3], [9])).toEqual([1, 3, 7, 5])
})

test('saves names, order and deletions on the device, and adds no new threads during editing', async () => {
  await storage.set(KEY, JSON.stringify({ order: [2, '3', 1], hidden: [5], aliases: { 2: ' Agent ', x: 'y', 1: ' ' } }))
  await open()
  expect(listed()).toEqual(['Agent', 'Anna', 'Dorota', 'Celina'])

  await press('Edytuj')
  threads = [6, 1, 2, 3, 4].map(thread)
  await wait(5000)
  fireEvent(screen.getByLabelText('Przesuń: Anna'), 'accessibilityAction', {
    nativeEvent: { actionName: 'increment' },
  })
  await press('Zmień nazwę: Agent')
  type('Np. Agent — centrum', '  ')
  await confirm('Zapisz')
  await press('Usuń rozmowę: Dorota')
  await confirm('Usuń')
  await press('Gotowe')
  await wait(10)
  expect(listed().sort()).toEqual(['Anna', 'Beata', 'Celina'])
  expect(JSON.parse((await storage.get(KEY))!)).toEqual({ order: [1, 2, 3], hidden: [5, 4], aliases: {} })
})

test('keeps a thread if deleting it fails', async () => {
  await open()
  await press('Edytuj')
  deleted = 'offline'
  await press('Usuń rozmowę: Anna')
  await confirm('Usuń')
  expect(screen.getByText(/Brak połączenia/)).toBeOnTheScreen()
  await press('OK')
  await press('Gotowe')
  expect(listed()).toHaveLength(5)
})

test("the dock shows up to four chats, without removed ones, blocked users or another user's chats", async () => {
  await open()
  await press('Aktywne czaty')
  const docked = () =>
    screen.queryAllByRole('button', { name: /^Schowaj czat/ }).map(({ props }) => props.accessibilityLabel)
  expect(docked()).toHaveLength(4)
  await press('Schowaj czat: Beata')
  threads = threads.map(known => ({ ...known, unread: 1 }))
  await wait(5000)
  expect(docked()).toHaveLength(3)
  act(() => void blockUser(1))
  expect(docked()).not.toContain('Schowaj czat: Anna')
  threads = []
  act(() => useAuthStore.setState({ user: { id: 9 } as never, token: 'other' }))
  await wait(500)
  expect(screen.queryByRole('button', { name: 'Aktywne czaty' })).toBeNull()
})
