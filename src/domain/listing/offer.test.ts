import { API_URL } from '@/core/api'

import { offerContactPhone, offerOwnerIds, offerPhotos, offerViews, parseOfferList } from './offer'

test('finds owners, phone and views under any of their field names', () => {
  const offer = {
    ownerId: '4',
    seller: { id: 5 },
    user: { id: 4, phoneNumber: 600 },
    phone: ' ',
    views: '',
    stats: { views: '12' },
  }
  expect(offerOwnerIds(offer)).toEqual([4, 5])
  expect(offerContactPhone(offer)).toBe('600')
  expect(offerViews(offer)).toBe(12)
})

test('reads photos from a list or from its JSON text', () => {
  const images = ['/uploads/a.jpg', 'uploads/c.jpg', { uri: 'https://cdn.pl/b.jpg' }, {}]
  const addresses = [`${API_URL}/uploads/a.jpg`, `${API_URL}/uploads/c.jpg`, 'https://cdn.pl/b.jpg']
  expect(offerPhotos({ images })).toEqual(addresses)
  expect(offerPhotos({ images: JSON.stringify(images) })).toEqual(addresses)
  expect(offerPhotos({ images: 'a.jpg' })).toEqual([])
})

test('parseOfferList finds the listings in every response format', () => {
  const offers = [{ id: 1 }]
  const answers = [offers, { offers, items: [] }, { data: {}, items: [null, ...offers] }, { data: {} }, null]
  expect(answers.map(parseOfferList)).toEqual([offers, offers, offers, null, null])
})
