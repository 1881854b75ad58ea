/*
 * Gives rent and sale their colours on the radar. Marker and badge share one accent per kind of
 * deal, and the circle of a hidden address is a translucent version of the colour it is handed.
 */
import { toUpperText } from '@/core/values'
import { t } from '@/core/i18n'
import { type Offer } from '@/domain/listing'

const RENT_ACCENT = '#0A84FF'
const SALE_ACCENT = '#10b981'

/**
 * Letter case doesn't matter. Whatever isn't rent, a missing type included, gets the look of a
 * sale.
 */
const isRent = (transactionType: unknown) => toUpperText(transactionType) === 'RENT'

export const offerMarkerAccent = (offer: Offer): string => (isRent(offer.transactionType) ? RENT_ACCENT : SALE_ACCENT)

export const getTransactionBadge = (transactionType: unknown): { label: string; color: string } =>
  isRent(transactionType)
    ? { label: t('radar.home.transactionRent'), color: RENT_ACCENT }
    : { label: t('radar.home.transactionSell'), color: SALE_ACCENT }

/** The circle in which a listing with a hidden address lies; `color` is "#RRGGBB" or "#RGB". */
export const radarPrivacyCircleStyle = (color: string, isSelected: boolean) => ({
  strokeColor: withAlpha(color, isSelected ? 0.55 : 0.32),
  fillColor: withAlpha(color, isSelected ? 0.14 : 0.07),
  strokeWidth: isSelected ? 1.6 : 1,
})

function withAlpha(color: string, alpha: number): string {
  // Four characters mean "#RGB". Every character but the "#" is doubled, so that the pairs below
  // start at 1, 3 and 5 in both forms.
  const digits = color.length === 4 ? color.replace(/[^#]/g, '$&$&') : color
  const [red, green, blue] = [1, 3, 5].map(start => parseInt(digits.slice(start, start + 2), 16))
  return `rgba(${red}, ${green}, ${blue}, ${alpha.toFixed(3)})`
}
