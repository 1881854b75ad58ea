import { withoutHouseNumber } from '@/domain/listing/describedPlace'

import { type Db } from '../frame/database'
import { fromEach } from '../frame/records'
import { type Listing } from './store'
import { type ChangedFacts } from './writing/facts'

interface Described {
  title: string
  description?: string
  street?: string | null
  buildingNumber?: string | null
}

/** What a home whose address is hidden says without its house number. */
export function withoutNumber({ title, description = '', street, buildingNumber }: Described) {
  const address = [street, buildingNumber].filter(Boolean).join(' ')
  return { title: withoutHouseNumber(title, address), description: withoutHouseNumber(description, address) }
}

/** For a change that hides the address, also when it comes again. Later on, the owner may write what they like. */
export const textsAfter = (listing: Listing, { isExactLocation, title, description }: ChangedFacts) =>
  isExactLocation === false &&
  withoutNumber({ ...listing, title: title ?? listing.title, description: description ?? listing.description })

/** Readers used to be spared the numbers that owners had left in their texts; now these are gone from there. */
export function dropHiddenNumbers(db: Db): void {
  const hidden = db.all<Described & { id: number }>(
    'SELECT id, title, description, street, buildingNumber FROM listings WHERE isExactLocation = 0',
  )
  fromEach('listing', hidden, listing => {
    const buildingNumber = listing.buildingNumber || numberSaidIn(listing)
    db.update('listings', listing.id, withoutNumber({ ...listing, buildingNumber }))
  })
}

/** A street with its house number, not with a size, a count or a year: "Ogrodowa 7 w centrum", but "Ogrodowa 54 m²". */
const ADDRESS =
  /(?<![\p{L}\d])[\p{L}\d]+["”»]?\s(\d{1,3})\p{L}?(?:\/\d+)?(?=\s*(?:$|[^\p{L}\p{N}\s](?![\p{L}\d]))|\s(?:w|we|przy|obok|blisko|koło|nad|pod|na|z|ze)\s)/gmu

/** Apps take the number off a hidden street: then only the texts know it. */
const numberSaidIn = ({ title, description, street }: Described) =>
  [...`${title}\n${description}`.matchAll(ADDRESS)].find(
    ([said, number]) => withoutHouseNumber(said, `${street} ${number}`) !== said,
  )?.[1]
