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
 * Removes the house number from title and description while the address is hidden. Call after every write of texts or
 * address, because another device may have changed the other. `before` is the old address, in case the same write has
 * removed the number.
 */
export function hideHouseNumber(db: Db, id: number, before: Address = {}): Listing {
  const listing = findListing(db, id)!
  if (listing.isExactLocation) return listing
  const texts = withoutNumber(withoutNumber(listing, listing), before)
  db.update('listings', id, texts)
  return { ...listing, ...texts }
}

/** Migration of all stored listings. With `isGuessed`, also removes numbers that are only in the texts. */
export function dropHiddenNumbers(db: Db, { isGuessed }: { isGuessed: boolean }): void {
  const hidden = db.all<Texts & Address & { id: number }>(
    'SELECT id, title, description, street, buildingNumber FROM listings WHERE isExactLocation = 0',
  )
  mapSafely('listing', hidden, listing => {
    const buildingNumber = listing.buildingNumber || (isGuessed ? numberSaidIn(listing) : null)
    db.update('listings', listing.id, withoutNumber(listing, { ...listing, buildingNumber }))
  })
}

/** Matches a street with a house number, but no area, count or year: "Ogrodowa 7 w centrum", not "Ogrodowa 54 m²". */
const ADDRESS =
  /(?<![\p{L}\d])[\p{L}\d]+["”»]?\s(\d{1,3})\p{L}?(?:\/\d+)?(?=\s*(?:$|[^\p{L}\p{N}\s](?![\p{L}\d]))|\s(?:w|we|przy|obok|blisko|koło|nad|pod|na|z|ze)\s)/gmu

/** Returns the house number from the texts, because apps delete it from a hidden address. */
const numberSaidIn = ({ title, description, street }: Texts & Address) =>
  [...`${title}\n${description}`.matchAll(ADDRESS)].find(
    ([said, number]) => withoutHouseNumber(said, `${street} ${number}`) !== said,
  )?.[1]
