import { type Db } from '../lib/database'
import { type CityName } from '../listings/places'
import { type ListingRow } from '../listings/store'
import { toHtml } from '../pages/html'
import { samplePictures } from '../pictures/samplePictures'
import { descriptionOf, titleOf } from '../seed/generators/listingTexts'
import { placeIn } from '../seed/generators/places'
import { type SeededRandom } from '../seed/generators/seededRandom'
import { addressOf, factsOf, priceOf } from '../seed/listings'
import { COMPANIES } from '../seed/people'

export type OutsideListing = ReturnType<typeof inventListing>

/** Generates a listing that stands for one on another site. No external site is ever requested. */
export function inventListing(
  dice: SeededRandom,
  city: CityName,
  propertyType: ListingRow['propertyType'],
  isRent: boolean,
) {
  const place = placeIn(dice, city)
  const facts = factsOf(dice, propertyType, isRent)
  return {
    ...place,
    ...facts,
    ...priceOf(dice, facts, place, false),
    ...addressOf(dice, place, propertyType),
    title: titleOf(dice, facts),
    description: descriptionOf(dice, facts),
    images: samplePictures(dice, propertyType),
    agency: dice.pick(COMPANIES),
    agencyPhone: `+48 601 000 ${dice.whole(100, 999)}`,
  }
}

export interface Source {
  name: string
  url: string
  externalId: string
}

/** Saves the source and the original texts for the owner. */
export function rememberSource(db: Db, listingId: number, source: Source, outside: OutsideListing, now: number): void {
  const snapshot = {
    titleOriginal: outside.title,
    fullDraft: { floor: outside.floor },
    contactHints: { agencyName: outside.agency, phone: outside.agencyPhone, address: outside.city },
    descriptionOriginalText: outside.description,
    descriptionOriginalHtml: toHtml(outside.description),
  }
  db.insert('privateNotes', {
    listingId,
    importSource: source.name,
    importExternalUrl: source.url,
    importExternalId: source.externalId,
    importSnapshotJson: JSON.stringify(snapshot),
    sourceIsActive: true,
    sourceLastCheckAt: now,
  })
}
