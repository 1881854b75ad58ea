import BedDouble from 'lucide-react-native/icons/bed-double'
import Building2 from 'lucide-react-native/icons/building-2'
import CalendarDays from 'lucide-react-native/icons/calendar-days'
import Flame from 'lucide-react-native/icons/flame'
import Hammer from 'lucide-react-native/icons/hammer'
import House from 'lucide-react-native/icons/house'
import Info from 'lucide-react-native/icons/info'
import Layers from 'lucide-react-native/icons/layers'
import Map from 'lucide-react-native/icons/map'
import Scaling from 'lucide-react-native/icons/scaling'
import Sparkles from 'lucide-react-native/icons/sparkles'
import Store from 'lucide-react-native/icons/store'
import Wrench from 'lucide-react-native/icons/wrench'

import { type TextKey, type Translate } from '@/core/i18n'
import {
  HEATING_CHOICES,
  normalizeOfferConditionForEdit,
  normalizeOfferPropertyType,
  type OfferConditionForEdit,
  type OfferPropertyType,
} from '@/domain/listing'
import { type IconGlyph } from '@/ui'

import { propertyTypeTitles } from '../listingTexts'
import { type Fact } from './amenityFacts'

const typeIcons: Record<OfferPropertyType, IconGlyph> = { FLAT: Building2, HOUSE: House, PLOT: Map, PREMISES: Store }

export const propertyTypeIcon = (type: unknown): IconGlyph => typeIcons[normalizeOfferPropertyType(type) ?? 'FLAT']

const types = (titles: Record<OfferPropertyType, TextKey>): readonly Fact<OfferPropertyType>[] =>
  (Object.keys(titles) as OfferPropertyType[]).map(name => ({ name, title: titles[name], icon: typeIcons[name] }))

export const propertyTypeFacts = {
  search: types(propertyTypeTitles),
  wizard: types({
    FLAT: 'addOffer.step1.propertyType.flat',
    HOUSE: 'addOffer.step1.propertyType.house',
    PLOT: 'addOffer.step1.propertyType.plot',
    PREMISES: 'addOffer.step1.propertyType.premises',
  }),
}

const conditionIcons: Record<OfferConditionForEdit, IconGlyph> = {
  READY: Sparkles,
  DEVELOPER: Hammer,
  TO_RENOVATION: Wrench,
}

export function conditionIcon(condition: unknown): IconGlyph {
  const known = normalizeOfferConditionForEdit(condition)
  return known ? conditionIcons[known] : Info
}

export const conditionFacts = {
  editor: [
    { name: 'READY', title: 'offer.shared.conditionSegments.READY', icon: Sparkles },
    { name: 'DEVELOPER', title: 'offer.shared.conditionSegments.DEVELOPER', icon: Hammer },
    { name: 'TO_RENOVATION', title: 'offer.shared.conditionSegments.TO_RENOVATION', icon: Wrench },
  ],
  /** The wizard's drafts use `RENOVATION` instead of `TO_RENOVATION`. */
  wizard: [
    { name: 'READY', title: 'addOffer.step1.condition.ready', icon: Sparkles },
    { name: 'RENOVATION', title: 'addOffer.step1.condition.renovation', icon: Wrench },
    { name: 'DEVELOPER', title: 'addOffer.step1.condition.developer', icon: Hammer },
  ],
} as const satisfies Record<string, readonly Fact<OfferConditionForEdit | 'RENOVATION'>[]>

export const figureIcons = { area: Scaling, rooms: BedDouble, floor: Layers, yearBuilt: CalendarDays, heating: Flame }

/** `value` is the stored value. */
export const heatingOptions = {
  editor: HEATING_CHOICES.map(([value, text]) => ({ value, title: `offer.shared.heating.${text}` as const })),
  wizard: HEATING_CHOICES.map(([value, text]) => ({ value, title: `addOffer.step3.heating.${text}` as const })),
}

const textOf = (value: unknown) => String(value ?? '').trim()

/** For the page of a listing. */
export function formatFloorStat(floor: unknown, t: Translate): string {
  const text = textOf(floor)
  if (!text) return '-'
  const number = Number(text)
  if (number === 0) return t('offer.shared.floorGround')
  return Number.isFinite(number) ? String(number) : text
}

/** For the wizard, which stores the ground floor as "parter". Empty if nothing was chosen. */
export function formatFloorSummary(floor: unknown, t: Translate): string {
  const text = textOf(floor)
  return text.toLowerCase() === 'parter' ? t('addOffer.common.groundFloor') : text
}
