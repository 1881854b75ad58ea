import { emptyDraft, type OfferDraft } from './draft'

/** For tests: a flat that can be published. */
export const sampleDraft: OfferDraft = {
  ...emptyDraft,
  transactionType: 'SELL',
  propertyType: 'FLAT',
  condition: 'READY',
  city: 'Warszawa',
  district: 'Wola',
  street: 'Wolska 56',
  lat: 52.2347,
  lng: 20.9614,
  pinFor: 'Wolska 56',
  area: '54',
  rooms: '3',
  floor: '2',
  yearBuilt: '1998',
  price: '820000',
  title: 'Wolska 56, 54 m2',
  images: ['file:///photo-1.jpg'],
  imageByteSizes: { 'file:///photo-1.jpg': 600_000 },
}
