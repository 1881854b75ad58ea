import { useHasPassed } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type ListingAnswer } from '@/data/listing'
import { type ClosingNotice, describeClosing } from '@/domain/listing'

/** Why the listing is no longer available; null while it is open. Listings may expire while the page is open. */
export function useClosing({ details, failure }: Pick<ListingAnswer, 'details' | 'failure'>): ClosingNotice | null {
  const { t } = useI18n()
  const hasRunOut = useHasPassed(details?.endsAt ?? null)
  if (details?.closedAs) return describeClosing(details.closedAs)
  if (hasRunOut) return describeClosing('EXPIRED')
  if (failure?.kind !== 'unknownPath') return null
  return {
    reason: 'EXPIRED',
    headline: t('offer.lifecycle.expired.headline'),
    subline: t('offer.detail.closedFallbackSubline'),
  }
}
