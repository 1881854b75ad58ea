import { type OfferPropertyType, type TransactionType } from '@/domain/listing'

export type GallerySort = 'NEAREST' | 'NEWEST' | 'PRICE_ASC' | 'PRICE_DESC' | 'AREA_DESC'

/** Filters and order of the gallery. */
export type GalleryChoice = {
  transaction: 'ALL' | TransactionType
  country: 'ALL' | 'PL' | 'ABROAD'
  property: 'ALL' | OfferPropertyType
  sort: GallerySort
}

export const WHOLE_GALLERY: GalleryChoice = { transaction: 'ALL', country: 'ALL', property: 'ALL', sort: 'NEWEST' }

export const isWholeGallery = ({ transaction, country, property, sort }: GalleryChoice): boolean =>
  transaction === 'ALL' && country === 'ALL' && property === 'ALL' && sort === 'NEWEST'
