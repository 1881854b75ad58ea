import { StyleSheet, View } from 'react-native'

import { useHasPassed } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type AnyColor, colorOf, Pill, Text, useTheme, withAlpha } from '@/ui'

import { LiveEventCountdown } from '../shared/LiveEventCountdown'

type CountdownStripProps = {
  /** In milliseconds, by the phone's clock. */
  target: number
  /** `target` is the end of the event, not its start. */
  isEnd?: boolean
  isLive?: boolean
  color: AnyColor
}

/** A strip above a card with the time until its event starts or ends. */
export function CountdownStrip({ target, isEnd = false, isLive = false, color }: CountdownStripProps) {
  const { t } = useI18n()
  const theme = useTheme()
  const hasPassed = useHasPassed(target)
  return (
    <View style={[styles.strip, { backgroundColor: withAlpha(colorOf(theme, color), theme.isDark ? 0.16 : 0.09) }]}>
      {!hasPassed && (
        <Text variant="caption" numberOfLines={1}>
          {t(isEnd ? 'openHouse.live.countdownToEnd' : 'openHouse.live.countdownToStart')}
        </Text>
      )}
      <LiveEventCountdown targetAt={target} past={isEnd ? t('auction.hub.statusEnded') : undefined} />
      {isLive && !(isEnd && hasPassed) && (
        <View style={styles.live}>
          <Pill title="LIVE" color="danger" isFilled />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 36, paddingHorizontal: 12 },
  live: { marginLeft: 'auto' },
})
