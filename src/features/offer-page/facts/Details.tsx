import { formatDate } from '@/core/dates'
import { useI18n } from '@/core/i18n'
import { formatOfferConditionLabel, formatOfferHeatingLabel, hasAmenity, type ListingDetails } from '@/domain/listing'
import { InfoGroup, InfoRow } from '@/ui'

import { useExtraCosts } from '../price/usePriceTexts'

export function Details({ details }: { details: ListingDetails }) {
  const { t, locale } = useI18n()
  const { adminFee } = useExtraCosts(details)
  const furnished = hasAmenity(details, 'isFurnished') ? 'yes' : 'no'
  return (
    <InfoGroup>
      <InfoRow title={t('offer.detail.labels.condition')} value={formatOfferConditionLabel(details.condition, t)} />
      <InfoRow title={t('offer.detail.labels.adminFee')} value={adminFee ?? t('offer.shared.none')} />
      <InfoRow
        title={t('offer.detail.labels.heating')}
        value={formatOfferHeatingLabel(details.heating, t) || t('offer.shared.notProvided')}
      />
      <InfoRow title={t('offer.detail.labels.furnished')} value={t(`offer.shared.furnished.${furnished}`)} />
      <InfoRow
        title={t('offer.detail.labels.onMarketSince')}
        value={formatDate(details.createdAt || null, 'longDay', locale) ?? t('offer.shared.noData')}
      />
    </InfoGroup>
  )
}
