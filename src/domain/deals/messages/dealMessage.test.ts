/*
 * Checks what a raw chat message turns into: a negotiation step, a proposal found in plain words,
 * or an attachment. Nearly all cases build a message from text and optional extra fields, then
 * compare only the parts that matter. They also fix which messages keep a chat bubble and when
 * guessed proposals count.
 */
import { API_URL } from '@/core/serviceOrigin'
import { BUYER, makeDealMessage, makeEventText, SELLER } from '@/testing/fixtures'

import { dealEventEntries, isChatBubble } from '..'

/**
 * `as never` lets a case pass fields in whatever shape a response might have.
 */
const read = (content: string, fields?: object) => makeDealMessage(1, BUYER, content, fields as never)

describe('a deal event', () => {
  // The rows cover a lower-case action without its ending, a price under `value`, and a date under
  // `date`. The date's +02:00 offset turns 12:00 into 10:00 UTC.
  test.each([
    [makeEventText('BID', 'counter'), { action: 'COUNTERED', amount: 480_000, bidId: 1 }],
    [makeEventText('BID', 'ACCEPT', { amount: null, value: 455 }), { action: 'ACCEPTED', amount: 455 }],
    [
      makeEventText('APPOINTMENT', 'PROPOSED', { proposedDate: null, date: '2030-05-01T12:00:00+02:00' }),
      { proposedDate: '2030-05-01T10:00:00.000Z', appointmentId: 1, amount: 0 },
    ],
    [makeEventText('BID', 'COUNTERED', { intent: 'final_acceptance' }), { isFinalAcceptance: true }],
  ])('is read from %s, which gets no chat bubble', (content, event) => {
    const message = read(content)
    expect(message.event).toMatchObject(event)
    expect(isChatBubble(message)).toBe(false)
  })

  test('may have its id and note in the payload field', () => {
    // The event text has no bid id of its own, so 17 must come from the payload; the note must
    // arrive trimmed.
    const payload = JSON.stringify({ id: 17, message: ' Do jutra ' })
    const { event } = read(makeEventText('BID', 'PROPOSED', { bidId: undefined }), { payload })
    expect(event).toMatchObject({ bidId: 17, note: 'Do jutra' })
  })

  // An amount of 0 isn't replaced by the counter amount of 5. The second text is JSON that breaks
  // off.
  test.each([makeEventText('BID', 'PROPOSED', { amount: 0, counterAmount: 5 }), '[[DEAL_EVENT]]{"entity"'])(
    'is ignored if it is invalid: %s',
    content => expect(read(content).event).toBeNull(),
  )
})

describe('a proposal written as a sentence', () => {
  // Spaces and dots both separate thousands. A date without a zone is local time, so the expected
  // value is built with the local `Date` constructor, where month 4 is May; the test then passes
  // in any time zone. The rows with null are a question, a refusal, a term without a date, and a
  // word that merely begins with "bid".
  test.each([
    ['Kontroferta: 455 000 zł', { entity: 'BID', action: 'COUNTERED', amount: 455_000 }],
    ['Oferta cenowa zaakceptowana: 450.000 PLN', { action: 'ACCEPTED', amount: 450_000 }],
    ['Zaproponowano termin: 12.05.24 o 14:30', { proposedDate: new Date(2024, 4, 12, 14, 30).toISOString() }],
    ['Nowy termin spotkania - 2024-05-12T10:00:00Z', { proposedDate: '2024-05-12T10:00:00.000Z' }],
    ['Czy cena 400 000 zł byłaby zaakceptowana?', null],
    ['Cena 700 000 zł nie zostanie zaakceptowana.', null],
    ['Nowy termin spotkania - jutro', null],
    ['W łazience jest bidet, 2 lata', null],
  ])('is read from "%s" as %j, and the message keeps its bubble', (content, event) => {
    const message = read(content)
    // `isOld` marks a step taken from words, and it is what lets the message keep its bubble.
    if (event) expect(message.event).toMatchObject({ ...event, isOld: true })
    else expect(message.event).toBeNull()
    expect(isChatBubble(message)).toBe(true)
  })

  test('is ignored if the deal has a status or real deal events', () => {
    const messages = [makeDealMessage(1, SELLER, makeEventText('BID', 'COUNTERED')), read('cena 450 000 zł jest ok')]
    // The real step pushes out the guessed one even though the status is empty.
    expect(dealEventEntries(messages, { status: '' })).toEqual(messages.slice(0, 1))
    // A known status is enough to discard the guess; the same message counts in the next line,
    // where the status is empty.
    expect(dealEventEntries(messages.slice(1), { status: 'INITIATED' })).toEqual([])
    expect(dealEventEntries(messages.slice(1), { status: '' })).toHaveLength(1)
  })
})

describe('the attachment of a message', () => {
  // Neither the URL nor the name has an extension, so the expected ".pdf" can come only from the
  // type. The relative URL must gain the service's address.
  const file = { url: '/uploads/plan', name: 'plan', mimeType: 'application/pdf', size: 2048 }
  const plan = { url: `${API_URL}/uploads/plan`, name: 'plan.pdf', mimeType: 'application/pdf', size: 2048 }

  // The name "{" checks that a brace inside a string doesn't upset the search for the JSON's end.
  // The empty object in that row only demands that some attachment was found, since null wouldn't
  // match it.
  test.each<[string, string, object | undefined, string, object]>([
    ['behind a caption', `Rzut\n[[deal_attachment]]${JSON.stringify(file)}`, undefined, 'Rzut', plan],
    ['in front of other text', `[[DEAL_attachment]]${JSON.stringify({ ...file, name: '{' })} ok`, undefined, '', {}],
    ['as the whole text', JSON.stringify(file), undefined, '', plan],
    ['in the attachment field', 'Umowa', { attachment: '/uploads/u%20m.pdf' }, 'Umowa', { name: 'u m.pdf', size: 0 }],
    ['in separate fields', '', { fileUrl: '//cdn.pl/voice', contentType: 'audio/mpeg' }, '', { name: 'voice.mpeg' }],
  ])('is found %s', (_, content, fields, text, attachment) => {
    expect(read(content, fields)).toMatchObject({ text, attachment })
  })

  test('is null for a plain text, which stays unchanged', () => {
    // Braces, the line break and the double space must survive, because text is tidied only when
    // there is an attachment.
    expect(read('Dzień dobry,\n  piszę {w sprawie}')).toMatchObject({
      text: 'Dzień dobry,\n  piszę {w sprawie}',
      attachment: null,
    })
  })
})
