import { type JsonRecord } from '@/core/read'
import { makeSampleOffer } from '@/testing/fixtures'

import { changedFields, describeChanges, findChanges } from './changes'
import { type OfferEditForm, openForm, readSavedForm, settleArea } from './form'
import { photoId } from './photos'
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
  ['words that are made readable', { description: '<p>Jasne</p>' }, {}, []],
  ['a plot whose second area is missing', { propertyType: 'PLOT' }, {}, ['plotArea']],
  ['a finer condition of old stays as it is', { condition: 'VERY_GOOD' }, {}, []],
])('%s', (_, stored, typed, changes) => {
  expect(changesOf({ ...flat, ...stored }, typed)).toEqual(changes)
})

function commission(percent: string): Partial<OfferEditForm> {
  return { commission: { percent, amount: '', mode: 'percent' } }
}

test.each([
  ['1.200', '1200'],
  ['1,200', '1200'],
  ['1.200.000,5', '1200000,5'],
  ['0.125', '0.125'],
  ['45,50', '45,50'],
  ['52.125', '52.125', '52.125'],
])('an area typed as %s is saved as %s', (typed, area, stored = '40') => {
  expect(settleArea(typed, stored)).toBe(area)
})

test('three changes are named, the others counted', () => {
  expect(describeChanges(['title', 'price'])).toBe('tytuł, cena')
  expect(describeChanges(['title', 'price', 'area', 'floor', 'images'])).toBe('tytuł, cena, powierzchnia +2')
})

const updateOf = (stored: JsonRecord, typed: Partial<OfferEditForm> = {}) => {
  const offer = { ...flat, ...stored }
  const saved = readSavedForm(offer)
  const form = { ...openForm(offer, saved), ...typed }
  return toOfferUpdate({ offer, form, fields: changedFields(form, saved), rate: 4 })
}

test('a save sends what was changed, the price as a whole', () => {
  const always = { status: 'PENDING', hideExactAddress: false }
  const stored = { rooms: '3+', condition: 'VERY_GOOD', status: 'PENDING' }
  expect(updateOf(stored)).toEqual(always)
  expect(updateOf(stored, { title: ' Nowy ', priceCurrency: 'EUR', price: '100000', area: '50,5' })).toEqual({
    ...always,
    title: 'Nowy',
    price: 100_000,
    priceAmount: 100_000,
    priceCurrency: 'EUR',
    pricePln: 400_000,
    area: 50.5,
  })
  // The verification markers are sent back.
  expect(updateOf({}, { description: 'Ciemne ' }).description).toBe('Ciemne\n\n<!-- BRONTAVI_VERIFY:ab.1 -->')
  const papers = { floorPlanUrl: '/uploads/plan.jpg', apartmentNumber: '3' }
  expect(updateOf(papers, { apartmentNumber: ' ', floorPlan: null })).toMatchObject({
    apartmentNumber: null,
    floorPlanUrl: null,
  })
})

test('photos come from any kind of list', () => {
  const { photos } = readSavedForm({ ...flat, images: '/uploads/a.jpg, /uploads/b.jpg' })
  expect(photos.map(photoId)).toEqual(['/uploads/a.jpg', '/uploads/b.jpg'])
})
