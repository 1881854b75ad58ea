import { readLooseNumber } from '@/domain/numberReaders'

import { type OfferDraft } from './draft'

/** How far the parameters have got. Each asks for the one before it, and a plot for its area only. */
export function parameterProgress({ propertyType, area, plotArea, rooms, floor, yearBuilt }: OfferDraft) {
  const isHouse = propertyType === 'HOUSE'
  const hasArea = readLooseNumber(area) > 0
  const hasSizes = hasArea && (!isHouse || readLooseNumber(plotArea) > 0)
  const hasRooms = hasSizes && rooms !== ''
  const hasFloor = hasRooms && (isHouse || floor !== '')
  return { hasArea, hasSizes, hasRooms, hasFloor, hasYear: hasFloor && yearBuilt !== '' }
}

/** As it is published; null for a property without ground of its own. */
export const resolvePlotAreaForSubmit = ({ propertyType, area, plotArea }: OfferDraft): string | null =>
  (propertyType === 'PLOT' ? area : plotArea).trim() || null

/** Houses and plots have none, whatever was picked before the type was changed. */
export const floorOf = ({ propertyType, floor }: OfferDraft): string =>
  propertyType === 'HOUSE' || propertyType === 'PLOT' ? '' : floor
