import MapPinned from 'lucide-react-native/icons/map-pinned'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Card, colorOf, Icon, Text, useTheme, withAlpha } from '@/ui'

import { useHomeStore } from '../state/homeStore'
import { PolishPlaceChoice } from './PolishPlaceChoice'
import { useDraft, useDraftColor } from './useDraft'

/** The place to search in the chosen country: a Polish city, or an area on the map. */
export function SearchPlaceSection() {
  const { t } = useI18n()
  const country = useDraft(draft => draft.localityCountryCode.trim().toUpperCase())
  if (!country) return <Text variant="caption">{t('radar.advancedSearch.selectCountryHint')}</Text>
  return (
    <>
      {country === 'PL' ? (
        <PolishPlaceChoice />
      ) : (
        <Text variant="caption">{t('radar.advancedSearch.abroadMapOptionalHint')}</Text>
      )}
      <MapAreaCard />
    </>
  )
}

function MapAreaCard() {
  const { t } = useI18n()
  const theme = useTheme()
  const color = useDraftColor()
  const bounds = useDraft(draft => draft.mapBounds)
  const { pickArea } = useHomeStore()
  const tint = colorOf(theme, color)
  const state = bounds
    ? t('radar.advancedSearch.mapAreaSelected', { radius: bounds.radiusKm.toFixed(1) })
    : t('radar.advancedSearch.mapAreaNotSelected')
  return (
    <Card
      onPress={pickArea}
      style={[styles.card, bounds && { borderColor: tint, backgroundColor: withAlpha(tint, 0.12) }]}
    >
      <Icon icon={MapPinned} size={24} color={color} />
      <View style={styles.texts}>
        <Text variant="strong">{t('radar.advancedSearch.pickMapArea')}</Text>
        <Text variant="label" color={bounds ? color : 'textMuted'}>
          {state}
        </Text>
        <Text variant="caption">{t('radar.advancedSearch.pickMapAreaSub')}</Text>
      </View>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 14, borderWidth: 1 },
  texts: { flex: 1, gap: 2 },
})
