import { useShallow } from 'zustand/react/shallow'

import { t } from '@/core/i18n'
import { flagEmojiFromIso2 } from '@/core/phone'
import {
  addressOf,
  getDraftLocationPresentation,
  hasStreetTypePrefix,
  isPinRight,
  isSameStreet,
  REST_OF_COUNTRY_CITY,
  stripHouseNumber,
  UNKNOWN_LOCALITY,
  villageBehind,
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
    villageHint: isInPoland && !isBigCity ? villageHint(district, draft) : '',
    isBigCity,
    isInPoland,
    city,
    district,
    locality: isBigCity ? `${city}, ${district}` : district,
    country: `${flagEmojiFromIso2(countryIso)} ${countryLabelPl}`,
  }
}

/**
 * How to correct the name of a village that no map knows; empty if the address names it. "Wetlina 30" may be in Wetlina,
 * or in a street of that name.
 */
function villageHint(district: string, draft: OfferDraft): string {
  const address = addressOf(draft)
  const name = stripHouseNumber(address)
  if (villageBehind(address, draft.addresses) !== '') return ''
  if (district !== UNKNOWN_LOCALITY) {
    return isSameStreet(district, name) ? t('addOffer.step2.villageHint.street', { name: district }) : ''
  }
  const hint = t('addOffer.step2.villageHint.unknown')
  const mayBeVillage = name !== address && !hasStreetTypePrefix(address)
  return mayBeVillage ? `${hint} ${t('addOffer.step2.villageHint.noStreets', { address, name })}` : hint
}
