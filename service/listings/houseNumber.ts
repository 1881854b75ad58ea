import { withoutHouseNumber } from '@/domain/listing/describedPlace'

import { type Db } from '../lib/database'
import { mapSafely } from '../lib/records'
import { type Listing, findListing } from './store'

type Texts = Pick<Listing, 'title' | 'description'>
type Address = Partial<Pick<Listing, 'street' | 'buildingNumber'>>

function withoutNumber({ title, description }: Texts, { street, buildingNumber }: Address): Texts {
  const address = [street, buildingNumber].filter(Boolean).join(' ')
  return { title: withoutHouseNumber(title, address), description: withoutHouseNumber(description, address) }
}

/**
 * Takes the house number out of title and description while the address is hidden, and returns the listing. Runs after every
 * write of texts or address: a text may come later than the hiding, and from another device. The same write may have taken
 * the number off the address, which is then known from the address `before`.
 */
export function hideHouseNumber(db: Db, id: number, before: Address = {}): Listing {
  const listing = findListing(db, id)!
  if (listing.isExactLocation) return listing
  const texts = withoutNumber(withoutNumber(listing, listing), before)
  db.update('listings', id, texts)
  return { ...listing, ...texts }
}

/** Migration: the same for all stored listings. With `isGuessed`, a number that only the texts know counts as well. */
export function dropHiddenNumbers(db: Db, { isGuessed }: { isGuessed: boolean }): void {
  const hidden = db.all<Texts & Address & { id: number }>(
    'SELECT id, title, description, street, buildingNumber FROM listings WHERE isExactLocation = 0',
  )
  mapSafely('listing', hidden, listing => {
    const buildingNumber = listing.buildingNumber || (isGuessed ? numberSaidIn(listing) : null)
    db.update('listings', listing.id, withoutNumber(listing, { ...listing, buildingNumber }))
  })
}

/** A street with its house number, not with a size, a count or a year: "Ogrodowa 7 w centrum", but "Ogrodowa 54 m²". */
const ADDRESS =
  /(?<![\p{L}\d])[\p{L}\d]+["”»]?\s(\d{1,3})\p{L}?(?:\/\d+)?(?=\s*(?:$|[^\p{L}\p{N}\s](?![\p{L}\d]))|\s(?:w|we|przy|obok|blisko|koło|nad|pod|na|z|ze)\s)/gmu

/** Apps take the number off a hidden street: then only the texts know it. */
const numberSaidIn = ({ title, description, street }: Texts & Address) =>
  [...`${title}\n${description}`.matchAll(ADDRESS)].find(
    ([said, number]) => withoutHouseNumber(said, `${street} ${number}`) !== said,
  )?.[1]
