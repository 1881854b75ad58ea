import { plural, t, type TextKey, type TextParams } from '@/core/i18n'
import { MAX_PHOTOS } from '@/domain/listing'
import { readLooseNumber } from '@/domain/numberReaders'
import { getDraftLocationPresentation, hasValidMapCoordinates, UNKNOWN_LOCALITY } from '@/domain/places'

import { type OfferDraft } from './draft'
import { parameterProgress } from './parameters'

export const ADD_OFFER_TOTAL_STEPS = 6
export const ADD_OFFER_TITLE_MIN = 10
export const ADD_OFFER_TITLE_MAX = 70
/** Applies only if there is a description. */
export const ADD_OFFER_DESC_MIN = 10
export const ADD_OFFER_DESC_MAX = 8000
export const ADD_OFFER_STREET_MIN = 3
export const ADD_OFFER_MIN_IMAGES = 1
export const ADD_OFFER_MAX_IMAGES = MAX_PHOTOS

/** A condition for leaving a step. */
type Requirement = {
  isMet: boolean
  /** Whether leaving the step may meet it, because a typed address is geocoded then. */
  isMetOnLeaving?: boolean
  /** The field's name in a list of several missing ones. */
  label: TextKey
  /** What to do; shown if nothing else is missing. */
  action: TextKey
  params?: TextParams
}

export const isStepValid = (step: number, draft: OfferDraft): boolean =>
  requirementsOf(step, draft).every(({ isMet }) => isMet)

export const canLeaveStep = (step: number, draft: OfferDraft): boolean =>
  requirementsOf(step, draft).every(({ isMet, isMetOnLeaving }) => isMet || isMetOnLeaving)

/** The message for a user who tries to leave an incomplete step. */
export function getStepBlockMessage(step: number, draft: OfferDraft): string {
  const missing = requirementsOf(step, draft).filter(({ isMet }) => !isMet)
  const [first] = missing
  if (!first) return t('addOffer.stepBlockDefault')
  if (missing.length === 1) return t(first.action, first.params)
  return t('addOffer.stepBlockPrefix', { fields: missing.map(({ label }) => t(label).toLowerCase()).join(', ') })
}

/** The noun after a character count, in the right plural form. */
export const charsRemainingLabel = (count: number): string =>
  t(plural(count, { one: 'common.units.char', few: 'common.units.charsFew', many: 'common.units.chars' }))

const requirementsOf = (step: number, draft: OfferDraft): Requirement[] => requirements[step]?.(draft) ?? []

const requirements: Readonly<Record<number, (draft: OfferDraft) => Requirement[]>> = {
  1: typeRequirements,
  2: placeRequirements,
  3: parameterRequirements,
  4: priceRequirements,
  5: mediaRequirements,
}

function typeRequirements({ transactionType, propertyType, condition }: OfferDraft): Requirement[] {
  return [
    {
      isMet: transactionType !== '',
      label: 'addOffer.validation.step1.transaction.label',
      action: 'addOffer.validation.step1.transaction.action',
    },
    {
      isMet: propertyType !== '',
      label: 'addOffer.validation.step1.propertyType.label',
      action: 'addOffer.validation.step1.propertyType.action',
    },
    {
      isMet: propertyType === 'PLOT' || condition !== null,
      label: 'addOffer.validation.step1.condition.label',
      action: 'addOffer.validation.step1.condition.action',
    },
  ]
}

function placeRequirements(draft: OfferDraft): Requirement[] {
  const { district, countryIso } = getDraftLocationPresentation(draft)
  const isInPoland = countryIso === 'PL'
  const hasPin = hasValidMapCoordinates(draft.lat, draft.lng)
  const street = draft.street.trim()
  const hasStreet = street.length >= ADD_OFFER_STREET_MIN
  const hasAddress = hasStreet && (!isInPoland || !draft.isExactLocation || /\d/.test(street))
  const isLocalityKnown = district !== '' && district !== UNKNOWN_LOCALITY
  const isPlaceNamed = isLocalityKnown || (!isInPoland && hasPin && hasStreet)
  const streetField = draft.isExactLocation ? 'street' : 'streetApprox'
  return [
    {
      isMet: hasPin,
      isMetOnLeaving: hasAddress,
      label: 'addOffer.validation.step2.map.label',
      action: 'addOffer.validation.step2.map.action',
    },
    {
      isMet: isPlaceNamed,
      isMetOnLeaving: hasAddress,
      label: 'addOffer.validation.step2.locality.label',
      action: isInPoland
        ? 'addOffer.validation.step2.locality.actionPl'
        : 'addOffer.validation.step2.locality.actionIntl',
    },
    isInPoland
      ? {
          isMet: hasAddress,
          label: `addOffer.validation.step2.${streetField}.label`,
          action: `addOffer.validation.step2.${streetField}.action`,
          params: { min: ADD_OFFER_STREET_MIN },
        }
      : {
          isMet: isPlaceNamed,
          label: 'addOffer.validation.step2.streetIntl.label',
          action: 'addOffer.validation.step2.streetIntl.action',
        },
  ]
}

function parameterRequirements(draft: OfferDraft): Requirement[] {
  const { hasArea, hasRooms, hasFloor, hasYear } = parameterProgress(draft)
  if (draft.propertyType === 'PLOT') {
    return [
      {
        isMet: hasArea,
        label: 'addOffer.validation.step3.plotArea.label',
        action: 'addOffer.validation.step3.plotArea.action',
      },
    ]
  }
  const isHouse = draft.propertyType === 'HOUSE'
  return [
    {
      isMet: hasArea,
      label: 'addOffer.validation.step3.area.label',
      action: 'addOffer.validation.step3.area.action',
    },
    {
      isMet: !isHouse || readLooseNumber(draft.plotArea) > 0,
      label: 'addOffer.validation.step3.housePlotArea.label',
      action: 'addOffer.validation.step3.housePlotArea.action',
    },
    {
      isMet: hasRooms,
      label: 'addOffer.validation.step3.rooms.label',
      action: 'addOffer.validation.step3.rooms.action',
    },
    {
      isMet: isHouse || hasFloor,
      label: 'addOffer.validation.step3.floor.label',
      action: 'addOffer.validation.step3.floor.action',
    },
    {
      isMet: hasYear,
      label: 'addOffer.validation.step3.year.label',
      action: 'addOffer.validation.step3.year.action',
    },
  ]
}

function priceRequirements({ transactionType, price }: OfferDraft): Requirement[] {
  const isMet = readLooseNumber(price) > 0
  return [
    transactionType === 'RENT'
      ? {
          isMet,
          label: 'addOffer.validation.step4.priceRent.label',
          action: 'addOffer.validation.step4.priceRent.action',
        }
      : {
          isMet,
          label: 'addOffer.validation.step4.priceSell.label',
          action: 'addOffer.validation.step4.priceSell.action',
        },
  ]
}

function mediaRequirements({ images, title }: OfferDraft): Requirement[] {
  const { length } = title.trim()
  const missing = ADD_OFFER_TITLE_MIN - length
  return [
    {
      isMet: images.length >= ADD_OFFER_MIN_IMAGES,
      label: 'addOffer.validation.step5.photos.label',
      action: 'addOffer.validation.step5.photos.action',
      params: { min: ADD_OFFER_MIN_IMAGES },
    },
    {
      isMet: missing <= 0 && length <= ADD_OFFER_TITLE_MAX,
      label: 'addOffer.validation.step5.title.label',
      ...(missing > 0
        ? {
            action: 'addOffer.validation.step5.title.actionShort',
            params: { count: missing, unit: charsRemainingLabel(missing) },
          }
        : { action: 'addOffer.validation.step5.title.actionLong', params: { max: ADD_OFFER_TITLE_MAX } }),
    },
  ]
}
