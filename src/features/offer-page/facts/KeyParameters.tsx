import { useI18n } from '@/core/i18n'
import { formatOfferPropertyTypeLabel, formatOfferTransactionTypeLabel, type ListingDetails } from '@/domain/listing'
import { formatFloorStat } from '@/listing-ui'
import { InfoGroup, InfoRow, Text } from '@/ui'

import { useExtraCosts, usePriceTexts } from '../price/usePriceTexts'
import { areaText } from './FactsGrid'

export function KeyParameters({ details }: { details: ListingDetails }) {
  const { t } = useI18n()
  const { transactionType, propertyType, area, plotArea, roomsText, floor, commission, isPartner } = details
  const { primary, secondary, perMetre } = usePriceTexts(details)
  const dash = t('offer.shared.emDash')
  const isPlot = propertyType === 'PLOT'
  return (
    <InfoGroup>
      <InfoRow
        title={t('offer.detail.labels.transactionType')}
        value={formatOfferTransactionTypeLabel(transactionType, t)}
      />
      <InfoRow title={t('offer.detail.labels.propertyType')} value={formatOfferPropertyTypeLabel(propertyType, t)} />
      <InfoRow title={t(isPlot ? 'offer.detail.labels.plotArea' : 'offer.detail.labels.area')} value={areaText(area)} />
      {propertyType === 'HOUSE' && plotArea > 0 && (
        <InfoRow title={t('offer.detail.labels.plotArea')} value={areaText(plotArea)} />
      )}
      <InfoRow title={t('offer.detail.labels.rooms')} value={roomsText || dash} />
      <InfoRow title={t('offer.detail.labels.floor')} value={formatFloorStat(floor, t)} />
      <InfoRow
        title={t('offer.detail.labels.price')}
        value={
          <>
            {primary}
            {secondary && <Text variant="caption">{`\n${secondary}`}</Text>}
          </>
        }
      />
      <InfoRow title={t('offer.detail.labels.pricePerSqm')} value={perMetre ?? dash} />
      {(isPartner || commission) && (
        <InfoRow title={t('offer.detail.labels.agentCommission')} subtitle={<CommissionText details={details} />} />
      )}
    </InfoGroup>
  )
}

function CommissionText({ details }: { details: ListingDetails }) {
  const { t } = useI18n()
  const { commission } = details
  const { commission: amount } = useExtraCosts(details)
  if (!commission) return t('offer.detail.commission.undisclosed')
  if (commission.isZero) return t('offer.detail.commission.zeroDetail')
  return t('offer.detail.commission.percentDetail', { percent: commission.percentLabel, amount })
}
