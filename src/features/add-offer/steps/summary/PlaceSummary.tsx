import Map from 'lucide-react-native/icons/map'
import Shield from 'lucide-react-native/icons/shield'
import { useMemo } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { type Translate, useI18n } from '@/core/i18n'
import { flagEmojiFromIso2 } from '@/core/phone'
import { publicStreet } from '@/domain/listing'
import { getDraftLocationPresentation } from '@/domain/places'
import { getPublicMapPresentation } from '@/domain/publicPosition'
import { LocationMap } from '@/listing-ui/place'
import { Icon, Text } from '@/ui'

import { type OfferDraft } from '../../draft/draft'
import { useOfferStore } from '../../draft/store'

/** Where the property is, as buyers will see it. */
export function PlaceSummary() {
  const { t } = useI18n()
  const draft = useOfferStore(state => state.draft)
  const { locationText, countryIso, countryLabelPl } = getDraftLocationPresentation(draft)
  const address = publicAddress(draft, t)
  return (
    <View style={styles.place}>
      {locationText !== '' && (
        <View>
          <Text variant="overline">{t('addOffer.step6.location.label')}</Text>
          <Text variant="strong">
            <Text role="img" aria-label={countryLabelPl}>
              {flagEmojiFromIso2(countryIso)}
            </Text>{' '}
            {locationText.replace(/,(?=\S)/, ', ')}
          </Text>
        </View>
      )}
      {address !== null && (
        <View>
          <Text variant="overline">{t('addOffer.step6.location.publicAddress')}</Text>
          <View style={styles.address}>
            <Icon icon={draft.isExactLocation ? Map : Shield} size={16} color="textMuted" />
            <Text variant="strong" style={styles.street}>
              {address}
            </Text>
          </View>
        </View>
      )}
      <MapPreview />
    </View>
  )
}

function publicAddress(draft: OfferDraft, t: Translate): string | null {
  if (draft.isExactLocation) return draft.street.trim() || null
  const street = publicStreet(draft)
  return street ? t('addOffer.step6.location.hiddenWithArea', { street }) : t('addOffer.step6.location.hiddenApprox')
}

const HIGHEST = 240

function MapPreview() {
  const { t } = useI18n()
  const { width } = useWindowDimensions()
  const { lat, lng, city, district, street, isExactLocation } = useOfferStore(state => state.draft)
  const place = useMemo(() => {
    if (lat === null || lng === null) return null
    // Seeds the blurred circle: the same for the same draft, another one for another street.
    const salt = [city, district, street, `${lat.toFixed(5)}:${lng.toFixed(5)}`].join('|')
    return getPublicMapPresentation({ lat, lng, offerId: salt, isExactLocation, viewerIsOwner: false })
  }, [lat, lng, city, district, street, isExactLocation])
  if (!place) return null
  return (
    <View style={styles.preview}>
      <Text variant="overline">{t('addOffer.step6.mapPreview.title')}</Text>
      <LocationMap
        place={place}
        label={t('addOffer.step6.mapPreview.title')}
        pinTitle={t('addOffer.step6.mapPreview.markerTitle')}
        isStill
        style={{ height: Math.min(HIGHEST, 0.72 * width) }}
      />
      <Text variant="caption">
        {place.mode === 'pin'
          ? t('addOffer.step6.mapPreview.exactCaption')
          : t('addOffer.step6.mapPreview.approximateCaption', { radius: place.circleRadiusM })}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  place: { gap: 12 },
  address: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  street: { flexShrink: 1 },
  preview: { gap: 8 },
})
