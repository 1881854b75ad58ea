import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { type OpenHouseEvent } from '@/domain/events'
import { formatAmountWithCurrency } from '@/domain/money'
import { Button, Card, Photo, Text } from '@/ui'

/** The listing, and the host's description of the open house. */
export function OpenHouseListing({ event: { offerId, listing, description } }: { event: OpenHouseEvent }) {
  const { t } = useI18n()
  const { title, city, district, street, price, currency, area, rooms, photo } = listing
  const figures = [
    formatAmountWithCurrency(price, currency),
    area > 0 && `${area} m²`,
    rooms > 0 && `${rooms} ${t('radar.plural.roomsSuffix')}`,
  ]
  return (
    <Card style={styles.card}>
      <Photo source={photo} style={styles.photo} />
      <View style={styles.texts}>
        <Text variant="overline">{t('openHouse.event.propertySection')}</Text>
        <Text variant="heading">{title}</Text>
        <Text color="textMuted">{[city, district, street].filter(Boolean).join(' · ')}</Text>
        <Text variant="strong">{figures.filter(Boolean).join(' · ')}</Text>
        {description !== '' && <Text style={styles.description}>{description}</Text>}
        <Button
          title={t('openHouse.event.viewOffer')}
          kind="soft"
          size="small"
          color="warning"
          onPress={() => navigate('OfferDetail', { offerId })}
          style={styles.link}
        />
      </View>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { padding: 0, overflow: 'hidden' },
  photo: { height: 180 },
  texts: { gap: 4, padding: 16 },
  description: { marginTop: 6 },
  link: { alignSelf: 'flex-start', marginTop: 8 },
})
