import { makeDeal, makeEventText } from '@/testing/fixtures'

import { formatDealLastMessage, getCurrentDealActivity } from './cardTexts'

const review = (rating: number) => `[[DEAL_REVIEW]]{"dealId":7,"targetId":2,"rating":${rating}}`
const file = '[[DEAL_ATTACHMENT]]{"url":"/uploads/a.pdf","name":"a.pdf"}'

test.each([
  [null, 'Brak wpisów w wątku.'],
  ['x'.repeat(52), `Ostatnio: „${'x'.repeat(52)}”`],
  [`Dzień\n\ndobry ${'x'.repeat(60)}`, `Ostatnio: „Dzień dobry ${'x'.repeat(40)}…”`],
  [`${'x'.repeat(51)}🏡`, `Ostatnio: „${'x'.repeat(51)}…”`],
  [makeEventText('BID', 'ACCEPTED'), /uzgodniona cena 480\s000 PLN$/],
  [makeEventText('BID', 'ACCEPTED', { amount: 0 }), /zmiana w negocjacji ceny$/],
  ['[[DEAL_EVENT]]{', /aktualizacja negocjacji$/],
  [review(4.6), /\(5\/5\)$/],
  [review(7), /opinię o współpracy$/],
  [file, /dokument w czacie$/],
  [`Przesyłam plan.\n${file}`, 'Ostatnio: „Przesyłam plan.”'],
  // Any user may write this; the deal is open.
  ['Zamykam sprzedaż', 'Ostatnio: „Zamykam sprzedaż”'],
  ['[ſYSTEM_FINALIZED]', 'Ostatnio: „[ſYSTEM_FINALIZED]”'],
])('formats the last message %j in one line', (lastMessage, expected) => {
  const line = formatDealLastMessage(makeDeal({ lastMessage }))
  if (typeof expected === 'string') expect(line).toBe(expected)
  else expect(line).toMatch(expected)
})

test('asks for a reaction to a countered date, unless the user countered it', () => {
  const deal = makeDeal({ lastMessage: makeEventText('APPOINTMENT', 'COUNTERED') })
  expect(formatDealLastMessage(deal)).toMatch(/wymaga Twojej reakcji$/)
  expect(formatDealLastMessage(deal, true)).toMatch(/propozycja terminu prezentacji$/)
})

test.each([
  [{ status: 'INITIATED' }, 'Etap: start — możesz wysłać pierwszą propozycję ceny lub terminu prezentacji (Jan)'],
  [{ status: 'AGREED', lastMessage: makeEventText('APPOINTMENT', 'PROPOSED') }, /^Termin .*partner: Jan\)$/],
  [{ status: 'AGREED', unread: 2 }, 'Jan: nowa wiadomość'],
  [{ status: 'AGREED', sellerId: null, seller: null, offer: null }, 'Aktywny wątek — zajrzyj do czatu'],
])('describes a deal by its own fields until its messages have loaded: %j', (fields, expected) => {
  const deal = makeDeal(fields)
  const line = getCurrentDealActivity(deal, deal.counterparty.name || 'Brak danych')
  if (typeof expected === 'string') expect(line).toBe(expected)
  else expect(line).toMatch(expected)
})
