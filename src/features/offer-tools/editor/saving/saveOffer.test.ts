import { asRecord } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { wait } from '@/core/wait'
import { type Offer } from '@/domain/listing'
import { fakeHttp, type Reply } from '@/platform/http/fake'
import { photos } from '@/platform/photos'
import { fakePhotos } from '@/platform/photos/fake'
import { makeSampleOffer } from '@/testing/fixtures'

import { changeForm, type Editor, makeEditor, resetForm, unsavedChanges } from '../editor'
import { type OfferEditForm } from '../form'
import { fetchSavedOffer, loadOffer } from '../loadOffer'
import { pickPhotos } from '../pickPhotos'
import { saveOffer } from './saveOffer'

const OWN = '/api/mobile/v1/offers/7'
const UPLOAD = '/api/upload/mobile'
const CHECK = `${OWN}/legal-verification/submit`

/** Responses by call; an array answers one call after the other. */
let replies: Record<string, Reply | Reply[]>
/** The listing's photos at the service. */
let images: string[]
let editor: Editor

const offer = makeSampleOffer(7, { userId: 2, images: ['/uploads/a.jpg'], isExactLocation: true })

const callOf = ({ method, url }: { method: string; url: string }) => `${method} ${new URL(url).pathname}`
const sent = (call: string) =>
  fakeHttp.requests
    .filter(request => callOf(request) === call)
    .map(({ body }) => JSON.parse(body ?? 'null') as Record<string, unknown>)
const unsaved = () => unsavedChanges(editor.getState())
const type = (typed: Partial<OfferEditForm>) => changeForm(editor, () => typed)
const newPhoto = (name: string) => ({ key: `file:///${name}.jpg`, source: '', serverPath: null })

beforeEach(() => {
  useAuthStore.setState({ user: { id: 2, role: 'AGENT' } as never, token: 'abc' })
  replies = { [`PATCH ${OWN}`]: { json: { success: true, offer: { id: 7 } } } }
  images = ['/uploads/a.jpg']
  fakeHttp.answer = request => {
    const call = callOf(request)
    const next = replies[call] ?? (call === `GET ${OWN}` ? { json: { offer: { ...offer, images } } } : 'offline')
    const reply = Array.isArray(next) ? (next.shift() ?? 'offline') : next
    const { url } = asRecord(typeof reply === 'object' && reply.json)
    if (typeof url === 'string') images = [...images, url]
    if (call === `PATCH ${OWN}`) images = (JSON.parse(request.body!) as { images?: string[] }).images ?? images
    return reply
  }
  editor = makeEditor(7, offer)
})

test('a retry uploads only the missing photos, and keeps the order that the owner chose', async () => {
  const [stored] = editor.getState().form.photos
  type({ title: 'Nowy', photos: [newPhoto('1'), stored!, newPhoto('2')] })
  replies[`POST ${UPLOAD}`] = [
    { json: { success: true, url: '/uploads/1.jpg' } },
    { status: 413, json: {} },
    { status: 413, json: { error: 'Za duże.' } },
    { json: { success: true, url: '/uploads/2.jpg' } },
  ]
  expect(await saveOffer(editor)).toMatchObject({ isSaved: false, text: 'Upload zdjęcia 2 nie powiódł się.' })
  expect(unsaved()).toEqual(['title', 'images'])
  // The title may have been saved, so its old value is a change, too.
  type({ title: offer.title as string })
  expect(unsaved()).toEqual(['title', 'images'])

  expect(await saveOffer(editor)).toMatchObject({ isSaved: false, text: 'Zdjęcie 3: Za duże.' })
  expect(await saveOffer(editor)).toMatchObject({ isSaved: true, title: 'Zapisano' })
  expect(fakeHttp.requests.filter(({ via }) => via === 'upload')).toHaveLength(4)
  expect(images).toEqual(['/uploads/1.jpg', '/uploads/a.jpg', '/uploads/2.jpg'])
  expect(unsaved()).toEqual([])
})

test('saves a photo order that was changed back after a lost response', async () => {
  images = ['/uploads/a.jpg', '/uploads/b.jpg']
  editor = makeEditor(7, { ...offer, images })
  const turn = () => type({ photos: [...editor.getState().form.photos].reverse() })
  turn()
  replies[`PATCH ${OWN}`] = ['offline', { json: { success: true } }]
  expect(await saveOffer(editor)).toMatchObject({ isSaved: false })
  expect(images).toEqual(['/uploads/b.jpg', '/uploads/a.jpg'])
  turn()
  expect(await saveOffer(editor)).toMatchObject({ isSaved: true })
  expect(images).toEqual(['/uploads/a.jpg', '/uploads/b.jpg'])
})

test('discarding changes after a lost response shows what the service has saved', async () => {
  type({ title: 'Nowy', photos: [newPhoto('1')] })
  replies[`POST ${UPLOAD}`] = { json: { success: true, url: '/uploads/1.jpg' } }
  const done = { json: { success: true } }
  replies[`PATCH ${OWN}`] = [done]
  expect(await saveOffer(editor)).toMatchObject({ isSaved: false })
  expect(images).toEqual(['/uploads/1.jpg'])

  replies[`PATCH ${OWN}`] = done
  const saved = await loadOffer(7)
  resetForm(editor, (saved.ok && saved.value) as Offer)
  expect(unsaved()).toEqual([])
  type({ area: '50' })
  expect(await saveOffer(editor)).toMatchObject({ isSaved: true })
  expect(images).toEqual(['/uploads/1.jpg'])
})

test('discards changes offline, unless a failed save may have changed the listing', async () => {
  replies[`GET ${OWN}`] = 'offline'
  type({ title: 'Nowy' })
  expect(await fetchSavedOffer(editor.getState())).toEqual({ ok: true, value: offer })
  editor.setState({ unconfirmedFields: ['title'] })
  expect(await fetchSavedOffer(editor.getState())).toMatchObject({ ok: false, kind: 'offline' })
})

test('waits for photos that the phone is still preparing', async () => {
  fakePhotos.picked = [{ uri: 'file:///1.jpg', size: null }]
  jest.spyOn(photos, 'pick').mockReturnValueOnce(wait(50).then(() => fakePhotos.picked))
  replies[`POST ${UPLOAD}`] = { json: { success: true, url: '/uploads/1.jpg' } }
  void pickPhotos(editor)
  await saveOffer(editor)
  expect(editor.getState().saved.photos).toHaveLength(2)
})

test('requests a legal check of new numbers, and saves the other fields if the service refuses them', async () => {
  const numbers = { apartmentNumber: '3', landRegistryNumber: 'WA4N/00012345/6' }
  type({ ...numbers, title: 'Nowy' })
  replies[`PATCH ${OWN}`] = [{ status: 500, json: { error: 'Unknown column' } }, { json: { success: true } }]
  expect(await saveOffer(editor)).toMatchObject({ isSaved: true, title: 'Zapisano częściowo' })
  expect(sent(`PATCH ${OWN}`).map(body => 'landRegistryNumber' in body)).toEqual([true, false])
  expect(sent(`POST ${CHECK}`)).toEqual([])
  expect(unsaved()).toEqual(['apartmentNumber', 'landRegistry'])

  replies[`PATCH ${OWN}`] = { json: { success: true } }
  await saveOffer(editor)
  expect(sent(`POST ${CHECK}`)).toEqual([{ ...numbers, ownerNote: null }])
})

test('requests one legal check of new numbers, even if a photo fails or the response was lost', async () => {
  const numbers = { apartmentNumber: '3', landRegistryNumber: 'WA4N/00012345/6' }
  type({ ...numbers, photos: [newPhoto('1')] })
  replies[`POST ${UPLOAD}`] = { status: 413, json: {} }
  replies[`POST ${CHECK}`] = { json: { success: true } }
  expect(await saveOffer(editor)).toMatchObject({ isSaved: false })
  expect(sent(`POST ${CHECK}`)).toHaveLength(1)
  // Retrying the photo requests no second check.
  replies[`GET ${OWN}`] = { json: { offer: { ...offer, ...numbers } } }
  await saveOffer(editor)
  expect(sent(`POST ${CHECK}`)).toHaveLength(1)
  type({ apartmentNumber: '' })
  await saveOffer(editor)
  expect(sent(`PATCH ${OWN}`).at(-1)).toMatchObject({ apartmentNumber: null })
  delete replies[`GET ${OWN}`]

  editor = makeEditor(7, offer)
  type(numbers)
  replies[`PATCH ${OWN}`] = ['offline', { json: { success: true } }]
  expect(await saveOffer(editor)).toMatchObject({ isSaved: false })
  replies[`GET ${OWN}`] = { json: { offer: { ...offer, ...numbers } } }
  expect(await saveOffer(editor)).toMatchObject({ isSaved: true })
  expect(sent(`POST ${CHECK}`)).toHaveLength(2)
})

test('restores the address in the description if the owner shows it again after a lost response', async () => {
  const texts = { title: 'Dom, Ogrodowa 7', description: '🧭 Adres: Ogrodowa 7\nPrzy Ogrodowej 7' }
  const found = makeSampleOffer(7, { userId: 2, street: 'Ogrodowa 7', isExactLocation: true, ...texts })
  const hidden = { ...found, isExactLocation: false, description: '🧭 Adres: Ogrodowa\nPrzy Ogrodowej 7' }
  replies[`GET ${OWN}`] = [{ json: { offer: found } }, { json: { offer: { ...hidden, title: 'Z telefonu' } } }]
  editor = makeEditor(7, found)
  type({ isExactLocation: false })
  replies[`PATCH ${OWN}`] = ['offline', { json: { success: true } }]
  expect(await saveOffer(editor)).toMatchObject({ isSaved: false })
  type({ isExactLocation: true })
  await saveOffer(editor)
  expect(sent(`PATCH ${OWN}`)[1]).toMatchObject({ isExactLocation: true, description: texts.description })
  expect(sent(`PATCH ${OWN}`)[1]).not.toHaveProperty('title')
})

test.each<[Partial<OfferEditForm>, string]>([
  [{ title: ' ', price: '' }, 'Tytuł nie może być pusty.'],
  [{ price: '0' }, 'Wpisz prawidłową cenę.'],
  [{ landRegistryNumber: 'WA4N/1' }, 'Numer księgi wieczystej ma niepoprawny format. Użyj wzoru: WA4N/00012345/6'],
  [
    { commission: { mode: 'percent', percent: '0,3', amount: '' } },
    'Prowizja agenta: 0% (bez prowizji) albo co najmniej 0,5% ceny ofertowej.',
  ],
])('refuses %j with the message "%s"', async (typed, text) => {
  type(typed)
  expect(await saveOffer(editor)).toMatchObject({ isSaved: false, text })
  expect(sent(`PATCH ${OWN}`)).toEqual([])
})

test("doesn't revert changes that another device made meanwhile", async () => {
  type({ area: '50', price: '90000' })
  const mark = '<!-- BRONTAVI_VERIFY:new -->'
  const changed = { ...offer, title: 'Z telefonu', description: `Jasne ${mark}`, area: 48, priceCurrency: 'EUR' }
  replies[`GET ${OWN}`] = { json: { offer: changed } }
  expect(await saveOffer(editor)).toMatchObject({ isSaved: true })
  expect(sent(`PATCH ${OWN}`)[0]).toMatchObject({ area: 50, price: 90_000, priceCurrency: 'PLN' })
  expect(sent(`PATCH ${OWN}`)[0]).not.toHaveProperty('title')
  expect(editor.getState().form.title).toBe('Z telefonu')
})

test('updates generated lines in the description after a new price or a hidden address', async () => {
  const description = '🧭 Adres: Ogrodowa 7\n💰 Cena: 307 000 PLN (do rozmowy)'
  const found = makeSampleOffer(7, { userId: 2, street: 'Ogrodowa 7', isExactLocation: true, description })
  replies[`GET ${OWN}`] = { json: { offer: found } }
  editor = makeEditor(7, found)
  type({ isExactLocation: false, price: '9900' })
  await saveOffer(editor)
  expect(sent(`PATCH ${OWN}`)).toMatchObject([{ description: '🧭 Adres: Ogrodowa\n💰 Cena: 9900 PLN (do rozmowy)' }])
  expect(unsaved()).toEqual([])
})

test('the next save updates the price in a description that was typed during the last one', async () => {
  const found = makeSampleOffer(7, { userId: 2, description: '💰 Cena: 307 000 PLN' })
  const stored = { json: { offer: { ...found, priceAmount: 9900, description: '💰 Cena: 9900 PLN' } } }
  replies[`GET ${OWN}`] = [{ json: { offer: found } }, stored, stored, stored]
  editor = makeEditor(7, found)
  type({ price: '9900' })
  const saving = saveOffer(editor)
  type({ description: '💰 Cena: 307 000 PLN\nZapraszam' })
  await saving
  await saveOffer(editor)
  expect(sent(`PATCH ${OWN}`)[1]).toMatchObject({ description: '💰 Cena: 9900 PLN\nZapraszam' })
})

test('keeps a description that another device changed after a lost response', async () => {
  const described = (price: string, words: string) => ({
    json: { offer: { ...offer, priceAmount: price, description: `💰 Cena: ${price} PLN\n${words}` } },
  })
  editor = makeEditor(7, described('9000', 'Jasne').json.offer)
  type({ price: '9900' })
  replies[`GET ${OWN}`] = [described('9000', 'Jasne'), described('9900', 'Ciemne'), described('9950', 'Ciemne')]
  replies[`PATCH ${OWN}`] = ['offline', { json: { success: true } }]
  expect(await saveOffer(editor)).toMatchObject({ isSaved: false })
  type({ price: '9950' })
  expect(await saveOffer(editor)).toMatchObject({ isSaved: true })
  expect(sent(`PATCH ${OWN}`)[1]).toMatchObject({ price: 9950, description: '💰 Cena: 9950 PLN\nCiemne' })
  expect(unsaved()).toEqual([])
})

test('warns if the service keeps the address public, and leaves what was typed meanwhile unsaved', async () => {
  type({ isExactLocation: false, commission: { mode: 'amount', percent: '2,5', amount: '10000' } })
  replies[`GET ${OWN}`] = { json: { offer } }
  const { answer } = fakeHttp
  fakeHttp.answer = request => {
    if (request.method === 'PATCH') type({ title: 'Jeszcze inny' })
    return answer(request)
  }
  expect(await saveOffer(editor)).toMatchObject({ isSaved: true, text: expect.stringContaining('nie wyłączył') })
  expect(sent(`PATCH ${OWN}`)[0]).toMatchObject({ hideExactAddress: true, agentCommissionPercent: 3.2573 })
  expect(unsaved()).toEqual(['title'])
})
