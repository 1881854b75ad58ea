import { DAY, MINUTE, SECOND, iso } from '../lib/time'
import { type TestService, startService } from '../testing/startService'

// These users have no deal with each other yet.
const OWNER = { id: 3, email: 'sprzedajacy@example.com' }
const BUYER = { id: 13, email: 'osoba13@example.com' }
const LISTING = 2

let service: TestService
let owner: string
let buyer: string
beforeAll(async () => {
  service = await startService()
  owner = await service.signIn(OWNER.email)
  buyer = await service.signIn(BUYER.email)
})
afterAll(() => service.close())

const DEALS = '/api/mobile/v1/deals'
const NO_CACHE = { 'Cache-Control': 'no-cache' }
const tomorrow = () => iso(service.clock.now() + DAY)
const open = async (token = buyer, offerId = LISTING) =>
  (await service.call('POST /api/deals/init', { offerId }, token)).body.deal
const act = (token: string, dealId: number, body: object) =>
  service.call(`POST ${DEALS}/${dealId}/actions`, { message: '', ...body }, token)
const say = (token: string, dealId: number, content: string) =>
  service.call(`POST ${DEALS}/${dealId}/messages`, { content }, token)
const upload = (token: string, dealId: number) => {
  const form = new FormData()
  form.append('purpose', 'dealroomAttachment')
  form.append('dealId', String(dealId))
  form.append('file', new Blob(['x']), 'umowa.txt')
  return service.call('POST /api/upload/mobile', form, token)
}
const chat = async (token: string, dealId: number, query = '?t=1', headers = {}) =>
  (await service.call(`GET ${DEALS}/${dealId}/messages${query}`, null, token, headers)).body
const listed = async (token: string, dealId: number) =>
  (await service.call(`GET ${DEALS}`, null, token)).body.deals.find(({ id }: { id: number }) => id === dealId)
const eventIn = ({ content }: { content: string }) => {
  expect(content.startsWith('[[DEAL_EVENT]]{')).toBe(true)
  return JSON.parse(content.replace('[[DEAL_EVENT]]', ''))
}

test('buyer and owner negotiate the price in turns, and only the owner can close the sale', async () => {
  const { id: dealId } = await open()
  const terms = { amount: 450_000, financing: 'CASH', message: ' Od zaraz ' }
  const { message } = (await act(buyer, dealId, { type: 'BID_PROPOSE', ...terms })).body
  const base = eventIn(message).bidId - 1
  expect(eventIn(message)).toEqual({
    entity: 'BID',
    action: 'PROPOSED',
    status: 'PENDING',
    amount: 450_000,
    bidId: base + 1,
    financing: 'CASH',
    note: 'Od zaraz',
  })

  /** "waits", or the number of the bid that this side can answer. */
  const turn = async (token: string) => {
    const { waitingOnOtherBid, respondToBidId } = (await chat(token, dealId)).negotiation
    return waitingOnOtherBid ? 'waits' : respondToBidId && respondToBidId - base
  }
  const answer = async (token: string, bid: number, decision: string, counterAmount?: number) => {
    const body = { type: 'BID_RESPOND', bidId: base + bid, decision, counterAmount }
    const { action, bidId, amount, intent } = eventIn((await act(token, dealId, body)).body.message)
    return [action, bidId - base, amount, intent, await turn(buyer), await turn(owner)]
  }
  expect([await turn(buyer), await turn(owner)]).toEqual(['waits', 1])
  expect(await answer(owner, 1, 'COUNTER', 470_000)).toEqual(['COUNTERED', 2, 470_000, undefined, 2, 'waits'])
  const isFinal = 'FINAL_ACCEPTANCE'
  expect(await answer(buyer, 2, 'COUNTER', 470_000)).toEqual(['COUNTERED', 3, 470_000, isFinal, 'waits', 3])
  expect(await answer(owner, 3, 'REJECT')).toEqual(['REJECTED', 3, 470_000, undefined, 2, 3])
  // A rejected price can only be countered.
  expect((await chat(owner, dealId)).negotiation.mayAcceptBid).toBe(false)
  expect((await act(owner, dealId, { type: 'BID_RESPOND', bidId: base + 3, decision: 'ACCEPT' })).status).toBe(409)
  expect(await answer(buyer, 2, 'ACCEPT')).toEqual(['COUNTERED', 4, 470_000, isFinal, 'waits', 4])
  expect(await answer(owner, 4, 'REJECT')).toEqual(['REJECTED', 4, 470_000, undefined, 2, 4])
  expect(await answer(buyer, 2, 'COUNTER', 465_000)).toEqual(['COUNTERED', 5, 465_000, undefined, 'waits', 5])
  expect(await listed(buyer, dealId)).toMatchObject({ status: 'INITIATED', seller: { phone: null } })
  expect(await answer(owner, 5, 'ACCEPT')).toEqual(['ACCEPTED', 5, 465_000, undefined, null, null])

  const sold = { status: 'FINALIZED', acceptedBidId: base + 5, myRole: 'BUYER', seller: { phone: '+48601000003' } }
  expect(await listed(buyer, dealId)).toMatchObject(sold)
  for (const type of ['BID_PROPOSE', 'APPOINTMENT_PROPOSE'])
    expect((await act(buyer, dealId, { type, amount: 1, proposedDate: tomorrow() })).status).toBe(409)
  expect((await service.call('POST /api/deals/init', { offerId: LISTING }, buyer)).status).toBe(409)
})

test("a visit is agreed independently of the price, and reveals the other side's contact details", async () => {
  const { id: dealId } = await open(buyer, 3)
  const propose = { type: 'APPOINTMENT_PROPOSE', proposedDate: tomorrow() }
  const { appointmentId } = eventIn((await act(buyer, dealId, propose)).body.message)
  expect((await chat(buyer, dealId)).negotiation.waitingOnOtherAppointment).toBe(true)
  expect((await act(buyer, dealId, { type: 'BID_PROPOSE', amount: 900_000 })).status).toBe(200)

  const answer = { type: 'APPOINTMENT_RESPOND', appointmentId }
  const later = iso(service.clock.now() + 2 * DAY)
  const countered = await act(owner, dealId, { ...answer, decision: 'COUNTER', counterDate: later })
  const event = { entity: 'APPOINTMENT', proposedDate: later, appointmentId: appointmentId + 1, note: null }
  expect(eventIn(countered.body.message)).toEqual({ ...event, action: 'COUNTERED', status: 'PENDING' })
  const accept = { ...answer, appointmentId: appointmentId + 1, decision: 'ACCEPT' }
  const accepted = await act(buyer, dealId, accept)
  expect(eventIn(accepted.body.message)).toEqual({ ...event, action: 'ACCEPTED', status: 'ACCEPTED' })
  expect(accepted.body.deal).toMatchObject({ status: 'INITIATED', otherParty: { id: OWNER.id, email: OWNER.email } })
  for (const late of [
    accept,
    { ...answer, decision: 'COUNTER', counterDate: later },
    { ...propose, proposedDate: later },
  ])
    expect(await act(owner, dealId, late)).toMatchObject({
      status: 409,
      body: { message: 'Termin prezentacji jest już uzgodniony.' },
    })
  expect((await service.call(`DELETE ${DEALS}/${dealId}`, null, buyer)).status).toBe(403)
})

test('messages count as read only once the recipient has opened the chat', async () => {
  const { id: dealId } = await open(buyer, 7)
  await service.call(`POST ${DEALS}/${dealId}/typing`, null, owner)
  expect((await chat(buyer, dealId)).isTyping).toBe(true)
  await say(owner, dealId, 'Dzień dobry')
  expect((await chat(buyer, dealId)).isTyping).toBe(false)

  await chat(buyer, dealId, '', NO_CACHE)
  await chat(buyer, dealId, '?t=1')
  expect(await listed(buyer, dealId)).toMatchObject({ unread: 1, lastMessage: 'Dzień dobry', time: '13:00' })
  const { messages, state } = await chat(owner, dealId, '?t=1&state=')
  expect(messages).toMatchObject([{ senderName: 'Marek Zawada', isRead: false }])
  expect(await chat(owner, dealId, `?t=1&state=${state}`)).not.toHaveProperty('messages')
  await chat(buyer, dealId, '?t=1', NO_CACHE)
  expect(await listed(buyer, dealId)).toMatchObject({ unread: 0 })
  expect((await chat(owner, dealId, `?t=1&state=${state}`)).messages).toMatchObject([{ isRead: true }])

  await say(owner, dealId, 'Halo?')
  await service.call('POST /api/mobile/v1/blocks', { targetUserId: OWNER.id }, buyer)
  expect(await listed(buyer, dealId)).toMatchObject({ unread: 0 })
  await service.call(`POST ${DEALS}/${dealId}/typing`, null, owner)
  expect((await chat(buyer, dealId)).isTyping).toBe(false)
  await service.call(`DELETE /api/mobile/v1/blocks/${OWNER.id}`, null, buyer)
})

test('an earlier visit date can be countered, but not accepted, after its replacement was rejected', async () => {
  const { id: dealId } = await open(buyer, 7)
  const dates = [1, 2, 3].map(days => iso(service.clock.now() + days * DAY))
  const first = eventIn(
    (await act(buyer, dealId, { type: 'APPOINTMENT_PROPOSE', proposedDate: dates[0] })).body.message,
  )
  const answer = async (token: string, appointmentId: number, decision: string, counterDate?: string) =>
    act(token, dealId, { type: 'APPOINTMENT_RESPOND', appointmentId, decision, counterDate })
  await answer(owner, first.appointmentId, 'COUNTER', dates[1])
  expect((await answer(buyer, first.appointmentId + 1, 'REJECT')).status).toBe(200)
  expect((await answer(owner, first.appointmentId, 'ACCEPT')).status).toBe(409)
  expect((await answer(owner, first.appointmentId, 'COUNTER', dates[2])).status).toBe(200)
})

test('a message can have a file, which is deleted with the deal', async () => {
  const { id: dealId } = await open(buyer, 6)
  const form = new FormData()
  form.set('content', 'Umowa')
  form.set('document', new Blob(['%PDF-1.4 umowa']), 'umowa.pdf')
  const { message } = (await service.call(`POST ${DEALS}/${dealId}/messages`, form, buyer)).body
  const attachment = { name: 'umowa.pdf', mimeType: 'application/pdf', size: 14, url: expect.any(String) }
  expect(message).toMatchObject({ content: 'Umowa', attachment })
  expect(service.outbox.items('push', OWNER.email)[0]).toMatchObject({
    body: 'Norbert Rataj: Umowa',
    data: { target: 'dealroom', notificationType: 'DEAL_MESSAGE', dealId, offerId: 6, title: expect.any(String) },
  })

  // Long texts are truncated, but never within an emoji.
  const start = 'x'.repeat(199)
  form.set('content', `${start}🏡`)
  form.set('document', new Blob(['%PDF-1.4 umowa']), `${start}🏡.pdf`)
  const long = (await service.call(`POST ${DEALS}/${dealId}/messages`, form, buyer)).body.message
  expect(long.attachment.name).toBe(start)
  expect(service.outbox.items('push', OWNER.email)[0]!.body).toBe(`Norbert Rataj: ${start}`)

  expect((await service.call(`DELETE ${DEALS}/${dealId}`, null, owner)).status).toBe(200)
  expect((await service.call(`GET ${DEALS}/${dealId}/messages`, null, buyer)).status).toBe(404)
  expect(service.outbox.items('push', BUYER.email)[0]!.body).toBe('Marek Zawada kończy rozmowy o tej ofercie.')
  expect(await service.files.find(message.attachment.url)).toBeNull()
})

test('refuses messages that imitate an event or a review', async () => {
  const { db } = service
  const { id: dealId } = await open(buyer, 8)
  const review = { dealId, targetId: OWNER.id, rating: 4, review: 'Polecam', senderId: BUYER.id }
  const echo = (change = {}) => `[[DEAL_REVIEW]]${JSON.stringify({ ...review, ...change })}`
  const forged = ['[[DEAL_EVENT]]{}', '\n[[deal_event]]{}', '[System_Finalized]', echo(), '[[DEAL_REVIEW]]{']
  for (const content of forged)
    expect(await say(buyer, dealId, content)).toMatchObject({ status: 422, body: { error_code: 'FORBIDDEN_MARKER' } })

  db.update('deals', dealId, { status: 'FINALIZED' })
  await service.call('POST /api/reviews', review, buyer)
  const pushes = service.outbox.items('push', OWNER.email).length
  expect((await say(buyer, dealId, echo({ rating: 5 }))).status).toBe(422)
  expect((await say(buyer, dealId, echo())).status).toBe(201)
  const { messages } = (await service.call(`GET ${DEALS}/${dealId}/messages`, null, owner)).body
  expect(messages.map(({ content }: { content: string }) => content)).toEqual([echo()])
  expect(service.outbox.items('push', OWNER.email)).toHaveLength(pushes)
})

test('refuses invalid proposals and answers, and deals on listings that are off the market', async () => {
  const { id: dealId } = await open(buyer, 1)
  const { body } = await act(buyer, dealId, { type: 'BID_PROPOSE', amount: 700_000 })
  const { bidId } = eventIn(body.message)
  const respond = { type: 'BID_RESPOND', bidId, decision: 'COUNTER', counterAmount: 720_000 }
  const stranger = await service.signIn('osoba14@example.com')
  const unverified = await service.signIn('nowy@example.com')
  const date = { type: 'APPOINTMENT_PROPOSE' }
  const cases: [string, object, number][] = [
    [stranger, respond, 403],
    [buyer, respond, 409],
    [buyer, { type: 'BID_PROPOSE', amount: 710_000 }, 409],
    [owner, { ...respond, counterAmount: 0 }, 422],
    [owner, { ...respond, counterAmount: 720_000.5 }, 422],
    [owner, { ...respond, bidId: bidId - 1 }, 422],
    [owner, { type: 'BID_CANCEL' }, 422],
    [buyer, { ...date, proposedDate: iso(service.clock.now() - SECOND) }, 422],
    [owner, { ...respond, decision: 'REJECT' }, 200],
    [owner, { ...respond, decision: 'REJECT' }, 409],
  ]
  for (const [token, action, status] of cases)
    expect([action, (await act(token, dealId, action)).status]).toEqual([action, status])

  const openings: [string, number, number][] = [
    [unverified, 1, 403],
    [owner, 1, 422],
    [buyer, 10, 409], // reserved
    [buyer, 11, 409], // archived
    [buyer, 9, 404], // waits for a moderator
  ]
  for (const [token, offerId, status] of openings)
    expect((await service.call('POST /api/deals/init', { offerId }, token)).status).toBe(status)
})

test('a sale closes the listing, and ends all other deals on it as sold to another buyer', async () => {
  const { db } = service
  const rival = await service.signIn('osoba14@example.com')
  const agreedBefore = await open(await service.signIn('osoba16@example.com'), 5)
  db.update('deals', agreedBefore.id, { status: 'AGREED' })
  const bids = []
  for (const token of [buyer, rival]) {
    const { id } = await open(token, 5)
    const { body } = await act(token, id, { type: 'BID_PROPOSE', amount: 500_000 })
    bids.push({ id, accept: { type: 'BID_RESPOND', bidId: eventIn(body.message).bidId, decision: 'ACCEPT' } })
  }
  const [first, second] = bids
  expect((await act(owner, first!.id, first!.accept)).status).toBe(200)
  // The owner's app also posts the sale in the chat, which the buyer has just been told. The owner's own words arrive.
  const note =
    'Decyzja właściciela: ostatecznie akceptuję cenę 500\u00A0000 PLN i zamykam sprzedaż. Oferta została wycofana z rynku.'
  const own = ['Zamykam sprzedaż w piątek o 10 u notariusza.', `${note} Klucze jutro.`]
  for (const content of [note, ...own]) expect((await say(owner, first!.id, content)).status).toBe(201)
  const told = service.outbox.items('push', BUYER.email).map(({ body }) => body)
  expect(told.slice(0, 3).reverse()).toEqual([
    'Marek Zawada: cena przyjęta, transakcja zamknięta.',
    ...own.map(text => `Marek Zawada: ${text}`),
  ])
  // Apps also archive the listing themselves.
  expect((await service.call('PATCH /api/mobile/v1/offers/5', { newStatus: 'ARCHIVED' }, owner)).status).toBe(200)
  expect(db.one('SELECT state FROM listings WHERE id = 5')).toEqual({ state: 'SOLD' })

  expect((await act(owner, second!.id, second!.accept)).status).toBe(409)
  expect(await listed(owner, agreedBefore.id)).toMatchObject({ status: 'SOLD_TO_ANOTHER' })
  for (const token of [owner, rival]) {
    expect(await listed(token, second!.id)).toMatchObject({ status: 'SOLD_TO_ANOTHER' })
    const { negotiation } = await chat(token, second!.id)
    expect(negotiation).toMatchObject({ dealStatus: 'SOLD_TO_ANOTHER', waitingOnOtherBid: false, respondToBidId: null })
  }
  expect(service.outbox.items('push', 'osoba14@example.com')[0]).toMatchObject({
    body: 'Właściciel wybrał kogoś innego: ta transakcja jest zakończona.',
  })
  const leave = async (token: string) => (await service.call(`DELETE ${DEALS}/${second!.id}`, null, token)).status
  expect(await leave(rival)).toBe(200)
  expect([await listed(rival, second!.id), await leave(rival)]).toEqual([undefined, 404])
  expect(await listed(owner, second!.id)).toMatchObject({ status: 'SOLD_TO_ANOTHER' })
  expect((await say(owner, second!.id, 'Halo?')).status).toBe(409)
  expect(await leave(owner)).toBe(200)
  expect(db.one('SELECT 1 FROM deals WHERE id = ?', second!.id)).toBeUndefined()
})

test('users with a tie to a home are notified once when it leaves the market, and once when it returns', async () => {
  const { db, clock } = service
  const home = '/api/mobile/v1/offers/3'
  const emails = ['osoba14@example.com', 'osoba15@example.com', 'osoba16@example.com', 'osoba17@example.com']
  const tokens = await Promise.all(emails.map(email => service.signIn(email)))
  const [chosen, rival, , fan] = tokens as [string, string, string, string]
  const [chosenDeal, rivalDeal] = [await open(chosen, 3), await open(rival, 3)]
  const [createdAt, endsAt] = [0, clock.now()]
  const event = { listingId: 3, hostId: OWNER.id, startPrice: 1, currency: 'PLN', createdAt, startsAt: 0 }
  const auctionId = db.insert('auctions', { ...event, endsAt, isEndTold: true })
  db.insert('auctionBids', { auctionId, userId: 16, amount: 1, createdAt })
  await service.call(`POST /api/offers/3/favorite`, null, fan)
  await service.call('POST /api/notifications/device', { expoPushToken: 'fan', favorites: { enabled: true } }, fan)
  const title = db.one<{ title: string }>('SELECT title FROM listings WHERE id = 3')!.title

  /** Returns what the chosen buyer, a rival, the auction's winner and a user with the home as a favorite hear. */
  const heardAfter = async (act: () => Promise<{ status: number }>) => {
    const last = service.outbox.items('push')[0]!.id
    expect((await act()).status).toBeLessThan(300)
    return emails.map(to =>
      service.outbox.items('push', to).flatMap(({ id, body }) => (id > last ? body.replace(title, '…') : [])),
    )
  }
  const change = (body: object) => () => service.call(`PATCH ${home}`, body, owner)
  const reserve = (dealId?: number) => change({ status: 'PENDING', dealId })
  const publish = () => service.call(`POST ${home}/activate`, {}, owner)
  const expire = () => {
    db.update('listings', 3, { expiresAt: clock.now() })
    return service.call(`GET ${home}`)
  }
  const admin = await service.signIn('admin@example.com')
  const decide = (newStatus: string) => () =>
    service.call('POST /api/mobile/v1/admin/offers', { offerId: 3, newStatus }, admin)
  const [waits, holds] = [
    'Twoja wygrana w licytacji czeka na jej powrót.',
    'Twoja wygrana w licytacji nadal obowiązuje.',
  ]
  const goesOn = ['Ta oferta wróciła na rynek: możecie negocjować dalej.']
  const isBack = [goesOn, goesOn, [`Ta oferta wróciła na rynek: ${holds}`], ['Oferta „…” jest znów dostępna.']]
  const forAnother = 'Właściciel zarezerwował tę ofertę dla kogoś innego'
  const forYou = ['Właściciel zarezerwował tę ofertę dla Ciebie.']
  const isGone = (event: string, liked: string) => [[`${event}.`], [`${event}.`], [`${event}: ${waits}`], [liked]]

  expect(await heardAfter(reserve(chosenDeal.id))).toEqual([
    forYou,
    [`${forAnother}.`],
    [`${forAnother}: ${waits}`],
    ['Oferta „…” została zarezerwowana.'],
  ])
  // Apps and service agree on who can still make proposals.
  for (const [token, { id }, status, answer] of [
    [chosen, chosenDeal, 'PENDING', 200],
    [rival, rivalDeal, 'OFF_MARKET', 409],
  ] as const) {
    expect((await service.call(`GET ${home}`, null, token)).body.offer.status).toBe(status)
    expect(await listed(token, id)).toMatchObject({ isReserved: token === chosen, offer: { status } })
    expect((await act(token, id, { type: 'BID_PROPOSE', amount: 500_000 })).status).toBe(answer)
    // A sale in this deal would end the reservation, unless it is for the same buyer.
    const lost = (await service.call(`GET ${home}/booked?dealId=${id}`, null, owner)).body
    expect(lost.reservedFor).toBe(token === chosen ? null : chosenDeal.buyer.name)
  }
  expect(await heardAfter(reserve(chosenDeal.id))).toEqual([[], [], [], []])
  expect(await heardAfter(reserve(rivalDeal.id))).toEqual([[`${forAnother}.`], forYou, [], []])
  const withdrawn = 'Właściciel wycofał tę ofertę z rynku'
  expect(await heardAfter(change({ newStatus: 'ARCHIVED' }))).toEqual([[], [`${withdrawn}.`], [], []])
  expect(await heardAfter(publish)).toEqual(isBack)
  expect(await heardAfter(expire)).toEqual(isGone('Ta oferta wygasła', 'Oferta „…” wygasła.'))
  expect(await heardAfter(change({ newStatus: 'ARCHIVED' }))).toEqual([[], [], [], []])
  expect(await heardAfter(decide('ARCHIVED'))).toEqual([[], [], [], []])
  expect(await heardAfter(decide('ACTIVE'))).toEqual(isBack)
  // Older apps name no buyer.
  const reserved = isGone('Właściciel zarezerwował tę ofertę', 'Oferta „…” została zarezerwowana.')
  expect(await heardAfter(reserve())).toEqual(reserved)
})

test('a sold home can be published again only after the owner confirms that the sale fell through', async () => {
  const publish = (body: object) => service.call(`POST /api/mobile/v1/offers/${LISTING}/activate`, body, owner)
  const first = service.db.one<{ id: number }>('SELECT id FROM deals WHERE listingId = ? AND buyerId = 13', LISTING)!
  expect(await publish({})).toMatchObject({ status: 409, body: { error_code: 'SOLD' } })
  // The buyer gets this push even though they have blocked the owner.
  await service.call('POST /api/mobile/v1/blocks', { targetUserId: OWNER.id }, buyer)
  expect((await publish({ saleFellThrough: true })).body.offer.status).toBe('ACTIVE')
  await service.call(`DELETE /api/mobile/v1/blocks/${OWNER.id}`, null, buyer)
  // Later decisions need no confirmation, and don't notify the buyer again.
  const admin = await service.signIn('admin@example.com')
  for (const newStatus of ['ARCHIVED', 'ACTIVE'])
    expect(
      (await service.call('POST /api/mobile/v1/admin/offers', { offerId: LISTING, newStatus }, admin)).status,
    ).toBe(200)
  const news = service.outbox.items('push', BUYER.email).filter(({ body }) => /wystawiana ponownie/.test(body))
  expect(news).toHaveLength(1)
  expect(await listed(buyer, first.id)).toMatchObject({ status: 'FINALIZED', hasFallenThrough: true })

  const next = await service.signIn('osoba14@example.com')
  const { id } = await open(next)
  const again = await open(buyer)
  const heard = service.outbox.items('push', BUYER.email).length
  const { bidId } = eventIn((await act(next, id, { type: 'BID_PROPOSE', amount: 470_000 })).body.message)
  expect((await act(owner, id, { type: 'BID_RESPOND', bidId, decision: 'ACCEPT' })).status).toBe(200)
  const lost = () => Promise.all([first, again].map(({ id }) => listed(buyer, id)))
  const ended = { status: 'SOLD_TO_ANOTHER', hasFallenThrough: false }
  expect(await lost()).toMatchObject([ended, ended])
  expect(service.outbox.items('push', BUYER.email)).toHaveLength(heard + 1)
  expect(await listed(next, id)).toMatchObject({ status: 'FINALIZED' })

  await publish({ saleFellThrough: true })
  const back = { ...ended, hasFallenThrough: true }
  expect(await lost()).toMatchObject([back, back])
  // A withdrawn home isn't sold again.
  await service.call(`PATCH /api/mobile/v1/offers/${LISTING}`, { newStatus: 'ARCHIVED' }, owner)
  expect(await lost()).toMatchObject([back, back])
})

test("a proposed price can't be accepted after the owner has marked the home as sold", async () => {
  const { id } = await open(buyer, 6)
  const { body } = await act(buyer, id, { type: 'BID_PROPOSE', amount: 500_000 })
  for (const newStatus of ['ARCHIVED', 'SOLD'])
    await service.call('PATCH /api/mobile/v1/offers/6', { newStatus }, owner)
  const accept = { type: 'BID_RESPOND', bidId: eventIn(body.message).bidId, decision: 'ACCEPT' }
  expect((await act(owner, id, accept)).status).toBe(409)
  expect((await chat(owner, id)).negotiation.respondToBidId).toBeNull()
  expect(await listed(buyer, id)).toMatchObject({ status: 'SOLD_TO_ANOTHER' })
})

test('neither side can act in a deal after a block, and only the user who blocked sees the reason', async () => {
  const { id: dealId } = await open(buyer, 4)
  const { body } = await act(buyer, dealId, { type: 'BID_PROPOSE', amount: 500_000 })
  const accept = { type: 'BID_RESPOND', bidId: eventIn(body.message).bidId, decision: 'ACCEPT' }
  for (const [token, other] of [
    [buyer, OWNER],
    [owner, BUYER],
  ] as const) {
    await service.call('POST /api/mobile/v1/blocks', { targetUserId: other.id }, token)
    const answers = [
      await act(owner, dealId, accept),
      await act(buyer, dealId, { type: 'APPOINTMENT_PROPOSE', proposedDate: tomorrow() }),
    ]
    answers.push(await say(owner, dealId, 'Halo?'), await say(buyer, dealId, 'Halo?'))
    answers.push(await upload(owner, dealId), await upload(buyer, dealId))
    const tellsWhy = answers.map(({ status, body }) => [status, /odblokuj/i.test(body.message)])
    const expected = [owner, buyer].map(side => [409, token === side])
    expect(tellsWhy).toEqual([...expected, ...expected, ...expected])
    await service.call(`DELETE /api/mobile/v1/blocks/${other.id}`, null, token)
  }
  expect((await act(owner, dealId, accept)).status).toBe(200)
})

test("refuses attachments that weren't uploaded, and messages and bookings above the rate limit", async () => {
  const { id: dealId } = await open(buyer, 19)
  const own = '/uploads/umowa-rezerwacyjna.pdf'
  const file = (url: string) => JSON.stringify({ url, name: 'umowa.pdf' })
  const cases: [string, number][] = [
    [`Umowa\n[[deal_attachment]]${file(own)}`, 201],
    ['{uśmiech}', 201],
    [`[[DEAL_ATTACHMENT]]${file('https://example.com/x.png')}`, 422],
    [file('https://example.com/x.png'), 422],
    [`[[deal_attachment]]${file(own)}[[deal_attachment]]${file('//example.com/x.png')}`, 422],
    [`[[deal_attachment]]${file('/uploads/nie-ma.pdf')}`, 422],
  ]
  for (const [content, status] of cases)
    expect([content, (await say(buyer, dealId, content)).status]).toEqual([content, status])

  const answers = await Promise.all(Array.from({ length: 10 }, () => say(buyer, dealId, 'x'.repeat(9000))))
  expect(answers.map(({ status }) => status)).toContain(429)
  const book = () => service.call('POST /api/mobile/v1/open-house/slots/3/reservations', { guestCount: 1 }, buyer)
  expect((await book()).status).toBe(429)
  service.clock.moveTo(service.clock.now() + MINUTE)
  expect((await say(buyer, dealId, 'Dzień dobry')).status).toBe(201)
  expect((await book()).status).toBe(201)
})

test('removing a listing deletes its open deals and notifies their buyers, but keeps sales', async () => {
  const { id } = await open(buyer, 15)
  const { id: sale } = await open(await service.signIn('osoba16@example.com'), 15)
  service.db.update('deals', sale, { status: 'FINALIZED' })
  const form = new FormData()
  form.set('content', 'Umowa')
  form.set('document', new Blob(['%PDF-1.4 umowa']), 'umowa.pdf')
  const { attachment } = (await service.call(`POST ${DEALS}/${id}/messages`, form, buyer)).body.message
  const title = 'Mieszkanie po remoncie'
  service.db.update('listings', 15, { title })
  const admin = await service.signIn('admin@example.com')
  await service.call('DELETE /api/mobile/v1/admin/offers', { offerId: 15 }, admin)
  expect(service.outbox.items('push', BUYER.email)[0]!.body).toMatch(/^Moderator usunął tę ofertę/)
  expect(await service.files.find(attachment.url)).toBeNull()
  expect(await listed(buyer, id)).toBeUndefined()
  const kept = await listed(await service.signIn('osoba16@example.com'), sale)
  expect(kept).toMatchObject({ status: 'FINALIZED', title, offerId: null, offer: null })
})

test('administrators can read deals; an agreed one is finalized when the owner closes the listing', async () => {
  const { db } = service
  const admin = await service.signIn('admin@example.com')
  const { id, listingId } = db.one<{ id: number; listingId: number }>("SELECT * FROM deals WHERE status = 'AGREED'")!
  const deal = await listed(admin, id)
  expect(deal).toMatchObject({ title: expect.stringMatching(` #${listingId}$`), unread: 0 })
  expect(deal).not.toHaveProperty('offerId')
  expect((await chat(admin, id, '')).messages).toEqual([])
  expect((await chat(admin, id)).messages).not.toEqual([])
  expect((await say(admin, id, 'Hej')).status).toBe(403)

  const agent = await service.signIn('agent@example.com')
  expect((await act(agent, id, { type: 'BID_PROPOSE', amount: 1 })).status).toBe(409)
  // A moderator's takedown is no sale.
  db.update('listings', listingId, { state: 'ACTIVE' })
  const decide = (newStatus: string) =>
    service.call('POST /api/mobile/v1/admin/offers', { offerId: listingId, newStatus }, admin)
  // These pushes come from the service, so they also reach a buyer who has blocked the owner.
  const buyersToken = await service.signIn('kupujacy@example.com')
  await service.call('POST /api/mobile/v1/blocks', { targetUserId: 2 }, buyersToken)
  for (const newStatus of ['REJECTED', 'ACTIVE', 'ARCHIVED']) await decide(newStatus)
  await service.call('DELETE /api/mobile/v1/blocks/2', null, buyersToken)
  const late = await act(agent, id, { type: 'APPOINTMENT_PROPOSE', proposedDate: tomorrow() })
  expect(late.body.message).toBe('Moderator zdjął tę ofertę z rynku: negocjacje są wstrzymane.')
  const news = service.outbox.items('push', 'kupujacy@example.com').map(({ body }) => body)
  expect(news.slice(0, 3)).toEqual([/zdjął/, /wróciła na rynek/, /zdjął/].map(text => expect.stringMatching(text)))
  expect(await listed(agent, id)).toMatchObject({ status: 'AGREED' })
  await service.call(`PATCH /api/mobile/v1/offers/${listingId}`, { newStatus: 'ARCHIVED' }, agent)
  expect(await listed(agent, id)).toMatchObject({ status: 'FINALIZED' })
  expect(service.outbox.items('push', 'kupujacy@example.com')[0]!.body).toBe('Cena przyjęta, transakcja zamknięta.')
})
