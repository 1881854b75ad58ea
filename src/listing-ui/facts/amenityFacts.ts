import AirVent from 'lucide-react-native/icons/air-vent'
import Armchair from 'lucide-react-native/icons/armchair'
import ArrowUpDown from 'lucide-react-native/icons/arrow-up-down'
import Layers2 from 'lucide-react-native/icons/layers-2'
import Package from 'lucide-react-native/icons/package'
import PanelTop from 'lucide-react-native/icons/panel-top'
import PawPrint from 'lucide-react-native/icons/paw-print'
import SquareParking from 'lucide-react-native/icons/square-parking'
import Trees from 'lucide-react-native/icons/trees'

import { type TextKey } from '@/core/i18n'
import { type Amenity, type EnteredAmenity } from '@/domain/listing'
import { type IconGlyph } from '@/ui'

/** A value with its title and icon, to show or to choose. */
export type Fact<Name> = { name: Name; title: TextKey; icon: IconGlyph }

export const amenityIcons: Record<Amenity, IconGlyph> = {
  hasBalcony: PanelTop,
  hasGarden: Trees,
  hasElevator: ArrowUpDown,
  hasParking: SquareParking,
  isFurnished: Armchair,
  isTwoLevel: Layers2,
  hasStorage: Package,
  petsAllowed: PawPrint,
  airConditioning: AirVent,
}

const named = <Name extends Amenity>(titles: Record<Name, TextKey>): readonly Fact<Name>[] =>
  (Object.keys(titles) as Name[]).map(name => ({ name, title: titles[name], icon: amenityIcons[name] }))

/** The amenities that each screen shows, in its own order and words. */
export const amenityFacts = {
  /** The page of a listing, which has the furniture among the details. */
  page: named<Exclude<Amenity, 'isFurnished'>>({
    hasBalcony: 'offer.shared.amenities.balcony',
    hasParking: 'offer.shared.amenities.parking',
    hasElevator: 'offer.shared.amenities.elevator',
    hasStorage: 'offer.shared.amenities.storage',
    hasGarden: 'offer.shared.amenities.garden',
    isTwoLevel: 'offer.shared.amenities.twoLevel',
    petsAllowed: 'offer.shared.amenities.petsAllowed',
    airConditioning: 'offer.shared.amenities.airConditioning',
  }),
  editor: named<EnteredAmenity>({
    hasBalcony: 'offer.shared.amenitiesEdit.balcony',
    hasGarden: 'offer.shared.amenitiesEdit.garden',
    isTwoLevel: 'offer.shared.amenitiesEdit.twoLevel',
    hasParking: 'offer.shared.amenitiesEdit.parking',
    hasElevator: 'offer.shared.amenitiesEdit.elevator',
    hasStorage: 'offer.shared.amenitiesEdit.storage',
    isFurnished: 'offer.shared.amenitiesEdit.furnished',
  }),
  /** Without the furniture, which has a switch of its own. */
  wizard: named<Exclude<EnteredAmenity, 'isFurnished'>>({
    hasBalcony: 'addOffer.step3.amenities.balcony',
    hasParking: 'addOffer.step3.amenities.parking',
    hasStorage: 'addOffer.step3.amenities.storage',
    hasElevator: 'addOffer.step3.amenities.elevator',
    hasGarden: 'addOffer.step3.amenities.garden',
    isTwoLevel: 'addOffer.step3.amenities.twoLevel',
  }),
  /** The last step of the wizard. */
  summary: named<EnteredAmenity>({
    hasBalcony: 'addOffer.step6.amenities.balcony',
    hasParking: 'addOffer.step6.amenities.parking',
    hasStorage: 'addOffer.step6.amenities.storage',
    hasElevator: 'addOffer.step6.amenities.elevator',
    hasGarden: 'addOffer.step6.amenities.garden',
    isTwoLevel: 'addOffer.step6.amenities.twoLevel',
    isFurnished: 'addOffer.step6.amenities.furnished',
  }),
}
