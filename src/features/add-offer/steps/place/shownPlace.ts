import { useShallow } from 'zustand/react/shallow'

import { flagEmojiFromIso2 } from '@/core/phone'
import {
  getDraftLocationPresentation,
  isPinRight,
  isSameStreet,
  REST_OF_COUNTRY_CITY,
  UNKNOWN_LOCALITY,
} from '@/domain/places'

import { type OfferDraft } from '../../draft/draft'
import { useOfferStore } from '../../draft/store'

/** The draft's place in the words of the step. The later steps lie above this one and change the draft, too. */
export const useShownPlace = () => useOfferStore(useShallow(({ draft }) => shownPlace(draft)))

function shownPlace(draft: OfferDraft) {
  const { city, district, countryIso, countryLabelPl } = getDraftLocationPresentation(draft)
  /** One whose districts can be chosen. */
  const isBigCity = city !== REST_OF_COUNTRY_CITY
  const isInPoland = countryIso === 'PL'
  return {
    street: draft.street,
    isExact: draft.isExactLocation,
    isAddressMissing: draft.street.trim() !== '' && !isPinRight(draft),
    /** Of a village that no map knows, only the address can tell the name: the street's name may stand in its place. */
    isVillageMissing:
      isInPoland && !isBigCity && (district === UNKNOWN_LOCALITY || isSameStreet(district, draft.street)),
    isBigCity,
    isInPoland,
    city,
    district,
    locality: isBigCity ? `${city}, ${district}` : district,
    country: `${flagEmojiFromIso2(countryIso)} ${countryLabelPl}`,
  }
}
