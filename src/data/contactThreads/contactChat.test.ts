import { renderHook } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { fakeHttp, type RecordedRequest, type Reply } from '@/platform/http/fake'
import { BUYER, makeSampleMessage, makeSampleThread, SELLER } from '@/testing/fixtures'
import { wait } from '@/testing/renderScreen'

import { sendContactMessage, setContactMessageReaction, useContactChat, useContactThreads } from '.'

const greeting = makeSampleMessage(1, SELLER, 'Dzień dobry')
const own = makeSampleMessage(2, BUYER, 'Czy jest winda?')

/** The reply to polls; a promise delays the next one. */
let poll: Reply | Promise<Reply>
let told: Reply | Promise<Reply>

const messages = (...list: object[]): Reply => ({ json: { messages: list, isTyping: false } })

function later() {
  let answer = (_reply: Reply) => {}
  const promise = new Promise<Reply>(resolve => (answer = resolve))
  return { promise, answer }
}

const isAsking = ({ method, url }: RecordedRequest) => method === 'GET' && url.includes('/messages?t=')

beforeEach(() => {
  jest.useFakeTimers()
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  poll = messages(greeting)
  fakeHttp.answer = request => {
    if (isAsking(request)) return poll
    return request.method === 'GET' ? { json: { threads: [makeSampleThread({ unread: 1 })] } } : told
  }
})

const sendSoon = async (text: string) => {
  void sendContactMessage(12, text)
  await wait(10)
}

async function openChat() {
  const { result } = renderHook(() => useContactChat(12))
  await wait(10)
  const rows = () => result.current.data?.messages.map(({ text, reactions }) => [text, ...Object.values(reactions)])
  return { result, rows }
}

test('keeps a new message on the screen when the response to an earlier poll arrives', async () => {
  const { result, rows } = await openChat()
  const [old, sending] = [later(), later()]
  poll = old.promise
  await wait(2500)
  told = sending.promise
  await sendSoon(' Czy jest winda? ')
  expect(rows()).toEqual([['Dzień dobry'], ['Czy jest winda?']])
  const [first, local] = result.current.data!.messages

  old.answer(messages(greeting))
  await wait(10)
  expect(rows()).toHaveLength(2)
  poll = messages(greeting, own)
  await wait(2500)
  expect(rows()).toHaveLength(2)
  sending.answer({ status: 201, json: { message: own } })
  await wait(10)
  expect(result.current.data!.messages).toMatchObject([{ id: 1 }, { id: 2, key: local!.key }])
  expect(result.current.data!.messages[0]).toBe(first)

  const older = later()
  poll = older.promise
  await wait(2500)
  const last = makeSampleMessage(3, BUYER, 'Halo')
  poll = messages(greeting, own, last)
  told = { status: 201, json: { message: last } }
  await sendSoon('Halo')
  older.answer(messages(greeting, own))
  await wait(10)
  expect(rows()).toHaveLength(3)

  const known = result.current.data
  await wait(5000)
  expect(result.current.data).toBe(known)
})

test('keeps the messages if the service responds that they are unchanged', async () => {
  const inState = (state: string, more: object): Reply => ({ json: { state, isTyping: false, ...more } })
  poll = inState('a', { messages: [greeting] })
  const { result, rows } = await openChat()
  poll = inState('a', { isTyping: true })
  await wait(2500)
  expect(fakeHttp.requests.filter(isAsking).at(-1)?.url).toMatch(/state=a$/)
  expect(rows()).toEqual([['Dzień dobry']])
  expect(result.current.data?.isPeerTyping).toBe(true)
  poll = inState('b', { messages: [greeting, own] })
  await wait(2500)
  expect(rows()).toHaveLength(2)
})

test('a message counts as sent if a poll returns it, even if the response to sending was lost', async () => {
  const { result, rows } = await openChat()
  const sending = later()
  told = sending.promise
  const sent = sendContactMessage(12, 'Czy jest winda?')
  poll = messages(greeting, own)
  await wait(2500)
  sending.answer('timeout')
  await wait(10)
  expect(await sent).toMatchObject({ ok: true, value: { id: 2 } })
  expect(rows()).toHaveLength(2)
  expect(result.current.data!.messages[1]).toMatchObject({ id: 2 })
  // The same text sent again is a new message.
  await sendSoon('Czy jest winda?')
  const [first, second] = fakeHttp.requests.flatMap(({ headers }) => headers['Idempotency-Key'] ?? [])
  expect(second).not.toBe(first)
})

test('shows two messages with the same text as two bubbles while they are being sent', async () => {
  const { rows } = await openChat()
  const [first, second] = [later(), later()]
  told = first.promise
  await sendSoon('Halo')
  told = second.promise
  await sendSoon('Halo')
  const stored = makeSampleMessage(2, BUYER, 'Halo')
  first.answer({ status: 201, json: { message: stored } })
  poll = messages(greeting, stored)
  await wait(2500)
  expect(rows()).toHaveLength(3)
  const last = makeSampleMessage(3, BUYER, 'Halo')
  poll = messages(greeting, stored, last)
  second.answer({ status: 201, json: { message: last } })
  await wait(10)
  expect(rows()).toHaveLength(3)
})

test('looks for a message in the chat after a lost response, and again before a retry', async () => {
  const { rows } = await openChat()
  const callIds = () => fakeHttp.requests.flatMap(({ headers }) => headers['Idempotency-Key'] ?? [])
  told = 'offline'
  const lost = sendContactMessage(12, 'Czy jest winda?')
  await wait(10)
  expect(await lost).toMatchObject({ ok: false })
  expect(rows()).toHaveLength(1)

  poll = messages(greeting, own)
  const arrived = sendContactMessage(12, 'Czy jest winda?')
  await wait(10)
  expect(await arrived).toMatchObject({ ok: true, value: { id: 2 } })
  expect(rows()).toHaveLength(2)
  await sendSoon('Czy jest winda?')
  const [first, other, ...more] = callIds()
  expect(other).not.toBe(first)
  expect(more).toEqual([])
})

test('removes a message or reaction from the chat if sending it fails', async () => {
  const { result, rows } = await openChat()
  told = { status: 409, json: { error: 'Odblokuj tę osobę.' } }
  const sent = sendContactMessage(12, 'Halo')
  await wait(10)
  expect(await sent).toMatchObject({ ok: false, text: 'Odblokuj tę osobę.' })
  expect(rows()).toEqual([['Dzień dobry']])

  const message = result.current.data!.messages[0]!
  const reacting = later()
  told = reacting.promise
  void setContactMessageReaction(12, message, '👍')
  await wait(2500)
  expect(rows()).toEqual([['Dzień dobry', '👍']])
  reacting.answer('offline')
  await wait(10)
  expect(rows()).toEqual([['Dzień dobry']])
})

test('opening a chat resets its unread count, and a refused poll keeps its messages', async () => {
  const { result: list } = renderHook(() => useContactThreads())
  await wait(10)
  expect(list.current.data?.[0]?.unread).toBe(1)
  fakeHttp.answer = request => (isAsking(request) ? poll : 'offline')
  const { rows } = await openChat()
  expect(list.current.data?.[0]?.unread).toBe(0)
  poll = { status: 401, json: { error: 'Sesja wygasła.' } }
  await wait(2500)
  expect(rows()).toEqual([['Dzień dobry']])
})
