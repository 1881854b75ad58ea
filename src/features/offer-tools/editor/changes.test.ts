import { type JsonRecord } from '@/core/read'
import { makeSampleOffer } from '@/testing/samples'

import { describeChanges, findChanges } from './changes'
import { type OfferEditForm, openForm, readSavedForm } from './form'
import { storedPhoto } from './photos'
import { toOfferUpdate } from './saving/update'

const changesOf = (offer: JsonRecord, typed: Partial<OfferEditForm> = {}) => {
  const saved = readSavedForm(offer)
  return findChanges({ ...openForm(offer, saved), ...typed }, saved)
}

const flat = makeSampleOffer(4, { area: 45.5, description: 'Jasne <!-- BRONTAVI_VERIFY:ab.1 -->', heating: null })
const photos = readSavedForm(flat).photos

test.each<[string, JsonRecord, Partial<OfferEditForm>, string[]]>([
  ['nothing was touched', {}, {}, []],
  ['the same number, written otherwise', {}, { area: '45,50' }, []],
  ['a number', {}, { area: '45,6' }, ['area']],
  ['the currency alone', {}, { priceCurrency: 'EUR' }, ['price']],
  ['a commission in its fourth decimal', { agentCommissionPercent: 2.5 }, commission('2,5001'), ['commission']],
  ['no commission in place of none declared', {}, commission('0'), ['commission']],
  ['another cover', {}, { photos: [...photos].reverse() }, ['images']],
  ['a floor plan', {}, { floorPlan: { key: 'file:///plan.jpg', source: '', serverPath: null } }, ['images']],
  ['words that are made readable', { description: '<p>Jasne</p>' }, {}, ['description']],
  ['a plot whose second area is missing', { propertyType: 'PLOT' }, {}, ['plotArea']],
  ['a finer condition of old stays as it is', { condition: 'VERY_GOOD' }, {}, []],
])('%s', (_, stored, typed, changes) => {
  expect(changesOf({ ...flat, ...stored }, typed)).toEqual(changes)
})

function commission(percent: string): Partial<OfferEditForm> {
  return { commission: { percent, amount: '', mode: 'percent' } }
}

test('three changes are named, the others counted', () => {
  expect(describeChanges(['title', 'price'])).toBe('tytuł, cena')
  expect(describeChanges(['title', 'price', 'area', 'floor', 'images'])).toBe('tytuł, cena, powierzchnia +2')
})

const updateOf = (stored: JsonRecord, typed: Partial<OfferEditForm> = {}) => {
  const offer = { ...flat, ...stored }
  const saved = readSavedForm(offer)
  const update = toOfferUpdate({ offer, saved, form: { ...openForm(offer, saved), ...typed }, rate: 4 })
  return JSON.parse(JSON.stringify(update)) as JsonRecord
}

test('a save takes nothing from the listing that its owner left alone', () => {
  const stored = { rooms: '3+', condition: 'VERY_GOOD', status: 'PENDING', images: '[{"broken' }
  const update = updateOf(stored, { title: ' Nowy ', price: '100000', priceCurrency: 'EUR' })
  expect(update).toMatchObject({
    title: 'Nowy',
    description: 'Jasne\n\n<!-- BRONTAVI_VERIFY:ab.1 -->',
    area: 45.5,
    heating: null,
    price: 100_000,
    priceAmount: 100_000,
    priceCurrency: 'EUR',
    pricePln: 400_000,
    status: 'PENDING',
    isExactLocation: true,
    // Without it, the service would reserve the listing for a buyer.
    hideExactAddress: false,
  })
  const untouched = ['rooms', 'condition', 'images', 'floorPlanUrl', 'apartmentNumber', 'agentCommissionPercent']
  expect(untouched.filter(name => name in update)).toEqual([])
})

test('photos come from any kind of list; what was taken away is sent as nothing', () => {
  const stored = { images: '/uploads/a.jpg, /uploads/b.jpg', floorPlanUrl: '/uploads/plan.jpg', apartmentNumber: '3' }
  expect(updateOf(stored)).toMatchObject({ images: ['/uploads/a.jpg', '/uploads/b.jpg'], apartmentNumber: '3' })
  const emptied = { apartmentNumber: ' ', floorPlan: null, photos: [storedPhoto('/uploads/b.jpg')] }
  expect(updateOf(stored, emptied)).toMatchObject({
    images: ['/uploads/b.jpg'],
    apartmentNumber: null,
    floorPlanUrl: null,
  })
})
