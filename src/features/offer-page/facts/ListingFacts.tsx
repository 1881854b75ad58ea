import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { formatDate } from '@/core/dates'
import { useI18n } from '@/core/i18n'
import { formatOfferConditionLabel, formatOfferHeatingLabel, hasAmenity, type ListingDetails } from '@/domain/listing'
import { amenityFacts } from '@/listing-ui'
import { InfoGroup, InfoRow, PhotoStrip, Pill, Text } from '@/ui'

import { FloorPlanViewer } from '../floorPlan/FloorPlanViewer'
import { useOfferPage } from '../load/offerPage'
import { useExtraCosts } from '../price/usePriceTexts'
import { FactsGrid } from './FactsGrid'
import { KeyParameters } from './KeyParameters'

/** All that the listing says about the property. */
export function ListingFacts({ details }: { details: ListingDetails }) {
  const { t } = useI18n()
  const { photos, openGallery } = useOfferPage()
  const amenities = amenityFacts.page.filter(({ name }) => hasAmenity(details, name))
  return (
    <>
      <FactsGrid details={details} />
      <Section title={t('offer.detail.sections.keyParameters')}>
        <KeyParameters details={details} />
      </Section>
      <Section title={t('offer.detail.sections.details')}>
        <Details details={details} />
      </Section>
      <FloorPlanViewer imageUrl={details.floorPlan} />
      {amenities.length > 0 && (
        <Section title={t('offer.detail.sections.amenities')}>
          <View style={styles.pills}>
            {amenities.map(({ name, title, icon }) => (
              <Pill key={name} title={t(title)} icon={icon} size="large" color="accent" />
            ))}
          </View>
        </Section>
      )}
      <Section title={t('offer.detail.sections.about')}>
        <Text selectable>{details.description || t('offer.detail.noDescription')}</Text>
      </Section>
      <Section title={t('offer.detail.sections.gallery')}>
        <View style={styles.strip}>
          <PhotoStrip photos={photos} label={t('offer.detail.sections.gallery')} onPress={openGallery} />
        </View>
      </Section>
      <Text variant="caption" align="center">
        {t('offer.detail.offerId', { id: details.id })}
      </Text>
    </>
  )
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text variant="heading" role="heading">
      {title}
    </Text>
    {children}
  </View>
)

/** Horizontal padding of the sheet. */
export const SHEET_EDGE = 20

function Details({ details }: { details: ListingDetails }) {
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

const styles = StyleSheet.create({
  section: { gap: 12 },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  // From edge to edge.
  strip: { marginHorizontal: -SHEET_EDGE },
})
