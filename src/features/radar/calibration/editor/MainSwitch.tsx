import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { Card, Switch, Text } from '@/ui'

import { type CalibrationKind } from '../calibrationFlow'
import { useEdited, useEditor } from './editor'
import { FAVORITES_COLOR, HeartScatter } from './FavoritesSection'

const ACCENTS: Record<CalibrationKind, string> = { radar: '#D4AF37', favorites: FAVORITES_COLOR }

/** Switches the radar or the pushes about favorites. */
export function MainSwitch({ kind }: { kind: CalibrationKind }) {
  const { t } = useI18n()
  const { change } = useEditor()
  const isOn = useEdited(filters => filters.pushNotifications)
  const isRadar = kind === 'radar'
  const accent = ACCENTS[kind]
  const label = t(isRadar ? 'radar.calibration.radarLabel' : 'radar.calibration.deverLabel')
  const toggle = (pushNotifications: boolean) => {
    haptic(pushNotifications ? 'medium' : 'light')
    change(() => ({ pushNotifications }))
  }
  return (
    <Card style={[styles.card, isOn && { borderColor: accent }]}>
      {!isRadar && <HeartScatter />}
      <View style={styles.texts}>
        <Text variant="heading">{label}</Text>
        <Text variant="caption">
          {t(isRadar ? 'radar.calibration.listenMarket' : 'radar.calibration.listenFavorites')}
        </Text>
      </View>
      <Switch label={label} value={isOn} onChange={toggle} color={accent} />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, borderWidth: 1.5 },
  texts: { flex: 1, gap: 2 },
})
