import { renderHook } from '@testing-library/react-native'

import { dropDialogs, useCurrentDialog } from '@/core/dialog'
import { useAuthStore } from '@/core/session'
import { type Reply } from '@/platform/http/fake'
import { fakeResponses, requestBodies, wait } from '@/testing/renderScreen'

import { sampleDraft } from '../draft/sampleDraft'
import { useOfferStore } from '../draft/store'
import {
  followDraft,
  restoreTyped,
  useDescriptionWriter,
  watchWriting,
  writeByService,
  writeByTemplate,
} from './writer'

const PATH = '/api/mobile/v1/offers/description/generate'
const description = () => useOfferStore.getState().draft.description
const writer = () => useDescriptionWriter.getState().writer

beforeEach(() => {
  jest.useFakeTimers()
  dropDialogs()
  useOfferStore.setState({ draft: { ...sampleDraft, description: 'Mój opis' } })
  useAuthStore.setState({ user: { id: 2 } as never, token: 'abc' })
  watchWriting(true)
})

test('types the response word by word, and ignores presses meanwhile', async () => {
  fakeResponses({ [PATH]: { json: { success: true, description: ' Na sprzedaż\nmieszkanie z balkonem. ' } } })
  void writeByService()
  await wait(0)
  expect(requestBodies(PATH)).toEqual([expect.objectContaining({ area: '54', locale: 'pl' })])
  writeByTemplate()
  await wait(2 * 36)
  expect([writer(), description()]).toEqual(['service', 'Na sprzedaż\nmieszkanie'])
  await wait(3 * 36)
  expect([writer(), description()]).toEqual([null, 'Na sprzedaż\nmieszkanie z balkonem.'])
})

test('inserts the rest of the text at once when the user leaves the step', async () => {
  writeByTemplate()
  await wait(100)
  expect(description().length).toBeLessThan(100)
  watchWriting(false)
  expect(description()).toContain('Zapraszamy do kontaktu')
  expect(writer()).toBeNull()
})

test("restores the owner's text, even after several generated ones", () => {
  watchWriting(false)
  writeByTemplate()
  writeByTemplate()
  expect(description()).toContain('Zapraszamy do kontaktu')
  restoreTyped()
  expect([description(), useDescriptionWriter.getState().replaced]).toEqual(['Mój opis', null])
})

test('updates a template text when the draft changes, until the owner edits it', () => {
  const { updateDraft } = useOfferStore.getState()
  watchWriting(false)
  writeByTemplate()
  const text = description()
  updateDraft({ rooms: '5' })
  followDraft()
  expect(description()).toBe(text.replace('Pokoje: 3', 'Pokoje: 5'))
  updateDraft({ rooms: '2', description: `${description()} Polecam!` })
  followDraft()
  expect(description()).toMatch(/Pokoje: 5[^]*Polecam!$/)
})

test('removes a hidden house number from a generated line that the owner has pasted', () => {
  const hidden = { street: 'Wolska', isExactLocation: false, addresses: ['Wolska 56'] }
  const describe = (street: string) => `🧭 Adres: ${street}\nWolska 56, cicho`
  useOfferStore.getState().updateDraft({ ...hidden, description: describe('Wolska 56') })
  followDraft()
  expect(description()).toBe(describe('Wolska'))
})

test('updates the price in a late response and in the replaced text, if it has changed meanwhile', async () => {
  const say = (price: string) => `Cena: ${price}\u00a0000\u00a0zł. Zapraszam.`
  const { updateDraft } = useOfferStore.getState()
  let answer = (_reply: Reply) => {}
  fakeResponses({ [PATH]: new Promise<Reply>(resolve => (answer = resolve)) })
  updateDraft({ description: `Garaż: 45\u00a0000\u00a0zł\n${say('820')}` })
  followDraft()
  void writeByService()
  await wait(0)
  watchWriting(false)
  updateDraft({ price: '790000' })
  answer({ json: { success: true, description: say('820') } })
  await wait(0)
  expect(description()).toBe(say('790'))
  updateDraft({ price: '780000' })
  followDraft()
  expect(description()).toBe(say('780'))
  restoreTyped()
  expect(description()).toBe(`Garaż: 45\u00a0000\u00a0zł\n${say('780')}`)
})

test('ignores a response for the previous draft', async () => {
  let answer = (_reply: Reply) => {}
  fakeResponses({ [PATH]: new Promise<Reply>(resolve => (answer = resolve)) })
  void writeByService()
  await wait(0)
  useOfferStore.getState().resetDraft()
  useOfferStore.getState().updateDraft({ transactionType: 'RENT' })
  answer({ json: { success: true, description: 'Na sprzedaż' } })
  await wait(1000)
  expect([writer(), description()]).toEqual([null, ''])
})

test.each<[string, Reply, string]>([
  ['refuses the request', { status: 500, json: { error: 'Za dużo pytań.' } }, 'Za dużo pytań.'],
  ['returns an empty text', { json: { success: true, description: ' ' } }, 'Nie udało się wygenerować opisu GPT.'],
])('shows a dialog and keeps the description if the service %s', async (_, reply, text) => {
  const { result } = renderHook(() => useCurrentDialog())
  fakeResponses({ [PATH]: reply })
  void writeByService()
  await wait(100)
  expect(result.current).toMatchObject({ title: 'Generowanie opisu', text })
  expect([writer(), description()]).toEqual([null, 'Mój opis'])
})
