import { readLooseNumber } from '@/domain/numberReaders'

import { type OfferDraft } from './draft'

/** Tells which parameters are complete. Each requires those before it; a plot needs only its area. */
export function parameterProgress({ propertyType, area, plotArea, rooms, floor, yearBuilt }: OfferDraft) {
  const isHouse = propertyType === 'HOUSE'
  const hasArea = readLooseNumber(area) > 0
  const hasSizes = hasArea && (!isHouse || readLooseNumber(plotArea) > 0)
  const hasRooms = hasSizes && rooms !== ''
  const hasFloor = hasRooms && (isHouse || floor !== '')
  return { hasArea, hasSizes, hasRooms, hasFloor, hasYear: hasFloor && yearBuilt !== '' }
}

/** The plot area to publish; null for a property without its own ground. */
export const resolvePlotAreaForSubmit = ({ propertyType, area, plotArea }: OfferDraft): string | null =>
  (propertyType === 'PLOT' ? area : plotArea).trim() || null

/** Empty for houses and plots, even if a floor was picked before the type was changed. */
export const floorOf = ({ propertyType, floor }: OfferDraft): string =>
  propertyType === 'HOUSE' || propertyType === 'PLOT' ? '' : floor
