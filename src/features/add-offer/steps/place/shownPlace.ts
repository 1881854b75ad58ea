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

/** The draft's place as shown in the step. `useShallow` spares re-renders while later steps change the draft. */
export const useShownPlace = () => useOfferStore(useShallow(({ draft }) => shownPlace(draft)))

function shownPlace(draft: OfferDraft) {
  const { city, district, countryIso, countryLabelPl } = getDraftLocationPresentation(draft)
  /** A city whose districts can be picked. */
  const isBigCity = city !== REST_OF_COUNTRY_CITY
  const isInPoland = countryIso === 'PL'
  return {
    street: draft.street,
    isExact: draft.isExactLocation,
    isAddressMissing: draft.street.trim() !== '' && !isPinRight(draft),
    /** Only the address can name a village that no map knows. `district` may hold the street's name instead. */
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
