import { SECOND } from '../lib/time'
import { type TestService, startService } from '../testing/startService'

let service: TestService
let anna: string
let piotr: string
beforeAll(async () => {
  service = await startService()
  // These users haven't written to each other yet.
  anna = await service.signIn('osoba20@example.com')
  piotr = await service.signIn('osoba21@example.com')
})
afterAll(() => service.close())

const path = '/api/mobile/v1/contact/threads'
const open = async (token: string, peerUserId: number) =>
  (await service.call(`POST ${path}`, { peerUserId }, token)).body.thread
const threads = async (token: string) => (await service.call(`GET ${path}`, null, token)).body.threads
const send = (token: string, threadId: number, content: string) =>
  service.call(`POST ${path}/${threadId}/messages`, { content }, token)
const chat = async (token: string, threadId: number) =>
  (await service.call(`GET ${path}/${threadId}/messages?t=1`, null, token)).body
const texts = async (token: string, threadId: number) =>
  (await chat(token, threadId)).messages.map(({ content }: { content: string }) => content)

test("a message appears in both users' threads, with typing indicator, read receipt and reactions", async () => {
  const annas = await open(anna, 21)
  expect(annas).toMatchObject({ peerUserId: 21, lastMessage: null, unread: 0, peer: { id: 21, role: 'PRIVATE' } })
  expect(await open(anna, 21)).toEqual(annas)
  expect(await threads(piotr)).toEqual([])

  const sent = await send(anna, annas.id, '  Dzień dobry\nczy aktualne?  ')
  expect(sent).toMatchObject({
    status: 201,
    body: { message: { threadId: annas.id, senderId: 20, content: 'Dzień dobry\nczy aktualne?', isRead: false } },
  })
  const [piotrs] = await threads(piotr)
  expect(piotrs).toMatchObject({ peerUserId: 20, unread: 1, lastMessage: 'Dzień dobry\nczy aktualne?' })
  expect(service.outbox.items('push', 'osoba21@example.com')[0]).toMatchObject({
    subject: 'Brontavi Contact',
    data: { targetType: 'CONTACT', threadId: piotrs.id, peerUserId: 20 },
  })

  // The typing indicator disappears after five seconds, or with the message.
  await service.call(`POST ${path}/${piotrs.id}/typing`, {}, piotr)
  expect((await chat(anna, annas.id)).isTyping).toBe(true)
  service.clock.moveTo(service.clock.now() + 5 * SECOND)
  expect((await chat(anna, annas.id)).isTyping).toBe(false)
  await service.call(`POST ${path}/${piotrs.id}/typing`, {}, piotr)
  await send(piotr, piotrs.id, 'Tak')
  expect(await chat(anna, annas.id)).toMatchObject({
    isTyping: false,
    messages: [{ isRead: false }, { content: 'Tak' }],
  })
  await chat(piotr, piotrs.id)
  expect((await chat(anna, annas.id)).messages[0].isRead).toBe(true)

  const react = (emoji: string | null) =>
    service.call(`POST ${path}/${piotrs.id}/messages/${sent.body.message.id}/reaction`, { emoji }, piotr)
  expect((await react('👍')).body.message.reactions).toEqual({ 21: '👍' })
  expect((await react('❤️')).body.message.reactions).toEqual({ 21: '❤️' })
  expect((await react('🍕')).status).toBe(422)
  expect((await react(null)).body.message.reactions).toEqual({})
})

test('a deleted thread returns with the next message, but without the old ones', async () => {
  const [annas] = await threads(anna)
  const [piotrs] = await threads(piotr)
  expect((await service.call(`DELETE ${path}/${piotrs.id}`, null, piotr)).status).toBe(200)
  expect(await threads(piotr)).toEqual([])
  await send(anna, annas.id, 'Halo?')
  const [renewed] = await threads(piotr)
  expect(renewed).toMatchObject({ unread: 1 })
  expect(renewed.id).not.toBe(piotrs.id)
  expect(await texts(piotr, renewed.id)).toEqual(['Halo?'])
  expect(await texts(anna, annas.id)).toHaveLength(3)
})

test('messages of a blocked user are never delivered, but look sent to their author', async () => {
  const [annas] = await threads(anna)
  const [piotrs] = await threads(piotr)
  const pushes = service.outbox.items('push', 'osoba20@example.com').length
  await service.call('POST /api/mobile/v1/blocks', { targetUserId: 21 }, anna)
  expect((await send(piotr, piotrs.id, 'Odezwij się')).status).toBe(201)
  expect(await texts(piotr, piotrs.id)).toContain('Odezwij się')
  expect(await threads(anna)).toEqual([])
  expect((await send(anna, annas.id, 'Nie')).status).toBe(409)

  await service.call('DELETE /api/mobile/v1/blocks/21', null, anna)
  expect(await threads(anna)).toMatchObject([{ id: annas.id, unread: 0 }])
  expect(await texts(anna, annas.id)).not.toContain('Odezwij się')
  expect(service.outbox.items('push', 'osoba20@example.com')).toHaveLength(pushes)
})

test('refuses strangers, empty or too long messages, and threads with oneself', async () => {
  const [{ id }] = await threads(anna)
  const stranger = await service.signIn('osoba22@example.com')
  expect((await service.call(`GET ${path}/${id}/messages`, null, stranger)).status).toBe(403)
  expect((await send(stranger, id, 'Hej')).status).toBe(403)
  expect((await send(anna, id, ' \n ')).status).toBe(422)
  expect((await send(anna, id, 'x'.repeat(5001))).status).toBe(422)
  for (const peerUserId of [20, 9999])
    expect((await service.call(`POST ${path}`, { peerUserId }, anna)).status).toBe(422)
})

test("returns the messages of a chat only if they have changed since the caller's last state", async () => {
  const [{ id }] = await threads(anna)
  const [piotrs] = await threads(piotr)
  const ask = async (state: string) =>
    (await service.call(`GET ${path}/${id}/messages?t=1&state=${state}`, null, anna)).body
  const { message } = (await send(piotr, piotrs.id, 'Halo?')).body
  const react = (emoji: string | null) =>
    service.call(`POST ${path}/${piotrs.id}/messages/${message.id}/reaction`, { emoji }, piotr)
  let { state } = await ask('')
  for (const change of [
    () => send(anna, id, 'Jestem'),
    () => chat(piotr, piotrs.id),
    () => react('👍'),
    () => react('❤️'),
    () => react(null),
  ]) {
    expect(await ask(state)).toEqual({ success: true, state, isTyping: false })
    await change()
    const { state: next, ...changed } = await ask(state)
    expect(changed).toEqual(await chat(anna, id))
    state = next
  }
})
