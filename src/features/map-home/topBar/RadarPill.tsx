import Radio from 'lucide-react-native/icons/radio'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { buildRadarActiveScopeLine, openCalibration, useRadarStore, useShownCalibration } from '@/features/radar'
import { haptic } from '@/platform/haptics'
import { Icon, LoopingView, Text, useTheme, withAlpha } from '@/ui'

import { canShowMatches, useHome, useHomeStore } from '../state/homeStore'
import { GlassPill } from './GlassPill'
import { bulbBlink, nudge, radarWaves } from './motions'
import { Waves } from './Waves'

const ON = '#10B981'
const OFF = '#FF3B30'

/** Shows whether the radar is on and what it looks for. Opens the matches, or the calibration. */
export function RadarPill() {
  const { t } = useI18n()
  const { isDark } = useTheme()
  const isOn = useAuthStore(state => state.isRadarActive)
  const hasMatches = useRadarStore(state => state.shownMatchIds.length > 0)
  const leadsToMatches = useHome(canShowMatches) && isOn && hasMatches
  const calibration = useShownCalibration()
  const store = useHomeStore()

  const press = () => {
    if (!leadsToMatches) return openCalibration('radar')
    haptic('selection')
    store.showMatches()
  }
  return (
    <View style={styles.place}>
      {isOn && <Waves waves={radarWaves} color={ON} />}
      <LoopingView motion={!isOn && nudge} style={styles.place}>
        <GlassPill
          title={t('radar.home.radarBrand')}
          status={t(isOn ? 'radar.home.statusLive' : 'radar.home.statusInactive')}
          detail={isOn ? buildRadarActiveScopeLine(calibration) : undefined}
          color={isOn ? ON : OFF}
          ink={isOn ? 'accent' : 'danger'}
          icon={<Bulb isOn={isOn} />}
          onPress={press}
          onLongPress={() => openCalibration('radar')}
        />
        {!isOn && (
          <Text
            variant="badge"
            align="center"
            color={isDark ? 'rgba(255,180,174,0.78)' : 'rgba(185,28,28,0.62)'}
            // Without the shadow, names on the map would make the text hard to read.
            style={[styles.hint, { textShadowColor: isDark ? '#000000' : '#ffffff', textShadowRadius: 4 }]}
          >
            {t('radar.home.calibrationTapHint')}
          </Text>
        )}
      </LoopingView>
    </View>
  )
}

/** Steady while the radar is on, flashing while it is off. */
function Bulb({ isOn }: { isOn: boolean }) {
  const { isDark } = useTheme()
  const color = isOn ? ON : OFF
  const backgroundColor = withAlpha(color, isDark ? 0.2 : 0.12)
  return (
    <LoopingView motion={!isOn && bulbBlink.disc} style={[styles.bulb, { backgroundColor }]}>
      <LoopingView motion={!isOn && bulbBlink.icon}>
        <Icon icon={Radio} size={17} color={color} />
      </LoopingView>
    </LoopingView>
  )
}

const styles = StyleSheet.create({
  place: { width: '100%', alignItems: 'center' },
  hint: { marginTop: 5, pointerEvents: 'none' },
  bulb: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center', borderRadius: 16 },
})
