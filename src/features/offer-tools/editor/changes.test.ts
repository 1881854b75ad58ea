/*
 * Checks the way from a stored listing to the request that saves it. `readSavedForm` gives the
 * form to compare with, `openForm` the one the owner starts from, and typed values are laid over
 * the latter. The comparison of the two is tested by the names it lists, by their summary and by
 * the update built from the changed fields. Separate cases cover how a typed area is read and how
 * a photo list is split.
 */
import { type JsonRecord } from '@/core/read'
import { makeSampleOffer } from '@/testing/fixtures'

import { changedFields, describeChanges, findChanges } from './changes'
import { type OfferEditForm, openForm, readSavedForm, settleArea } from './form'
import { photoId } from './photos'
import { toOfferUpdate } from './saving/update'

/**
 * Typed values come last in the spread, so they replace what `openForm` has filled in.
 */
const changesOf = (offer: JsonRecord, typed: Partial<OfferEditForm> = {}) => {
  const saved = readSavedForm(offer)
  return findChanges({ ...openForm(offer, saved), ...typed }, saved)
}

/**
 * The comment in the description is a verification marker, which the form hides and an update has
 * to carry along.
 */
const flat = makeSampleOffer(4, { area: 45.5, description: 'Jasne <!-- BRONTAVI_VERIFY:ab.1 -->', heating: null })
/**
 * The case of another cover reverses these, so the sample listing needs at least two different
 * photos.
 */
const photos = readSavedForm(flat).photos

// Each row has a name, changes to the stored listing, typed values and the expected names. For the
// plot, `openForm` copies the area 45.5 into the empty plot area while the saved form stays empty,
// so a change is found though nothing was typed.
test.each<[string, JsonRecord, Partial<OfferEditForm>, string[]]>([
  ['none in an untouched form', {}, {}, []],
  ['none for the same number in another notation', {}, { area: '45,50' }, []],
  ['a number', {}, { area: '45,6' }, ['area']],
  ['the price, if only its currency has changed', {}, { priceCurrency: 'EUR' }, ['price']],
  [
    'a commission that differs in its fourth decimal',
    { agentCommissionPercent: 2.5 },
    commission('2,5001'),
    ['commission'],
  ],
  ['a commission of 0 in place of an undeclared one', {}, commission('0'), ['commission']],
  ['another cover', {}, { photos: [...photos].reverse() }, ['images']],
  ['a floor plan', {}, { floorPlan: { key: 'file:///plan.jpg', source: '', serverPath: null } }, ['images']],
  ['none for a description without its HTML tags', { description: '<p>Jasne</p>' }, {}, []],
  ['the missing plot area of a plot', { propertyType: 'PLOT' }, {}, ['plotArea']],
  ["none for a condition that owners can't choose any more", { condition: 'VERY_GOOD' }, {}, []],
])('finds unsaved changes: %s', (_, stored, typed, changes) => {
  expect(changesOf({ ...flat, ...stored }, typed)).toEqual(changes)
})

/**
 * A function declaration, because the table above calls it before this line is reached.
 */
function commission(percent: string): Partial<OfferEditForm> {
  return { commission: { percent, amount: '', mode: 'percent' } }
}

// The third column is the stored area, 40 if left out. In the last row it equals the typed text,
// so 52.125 keeps its decimals, while 1.200 loses its thousands separator.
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

test('describeChanges names three changes, and counts the others', () => {
  expect(describeChanges(['title', 'price'])).toBe('tytuł, cena')
  expect(describeChanges(['title', 'price', 'area', 'floor', 'images'])).toBe('tytuł, cena, powierzchnia +2')
})

/**
 * At the rate of 4, a price of 100000 EUR becomes 400000 in `pricePln`.
 */
const updateOf = (stored: JsonRecord, typed: Partial<OfferEditForm> = {}) => {
  const offer = { ...flat, ...stored }
  const saved = readSavedForm(offer)
  const form = { ...openForm(offer, saved), ...typed }
  return toOfferUpdate({ offer, form, fields: changedFields(form, saved), rate: 4 })
}

test('sends only changed fields, but always all fields of a changed price', () => {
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
  // A blank number trims to an empty text, which differs from "3" and is sent as null to clear the
  // stored one.
  const papers = { floorPlanUrl: '/uploads/plan.jpg', apartmentNumber: '3' }
  expect(updateOf(papers, { apartmentNumber: ' ', floorPlan: null })).toMatchObject({
    apartmentNumber: null,
    floorPlanUrl: null,
  })
})

// The space after the comma must not end up in the second path.
test('reads photos from a comma-separated list', () => {
  const { photos } = readSavedForm({ ...flat, images: '/uploads/a.jpg, /uploads/b.jpg' })
  expect(photos.map(photoId)).toEqual(['/uploads/a.jpg', '/uploads/b.jpg'])
})
