import { StyleSheet, View } from 'react-native'
import Animated, { FadeInDown, FadeOut } from 'react-native-reanimated'
import { useStore } from 'zustand'

import { useI18n } from '@/core/i18n'
import { Chip, GlassSurface, Text, useInsets } from '@/ui'

import { type DiscoverySession } from './deck/discoverySession'
import { DISCOVERY_DISLIKE_REASON_CODES } from './events/discoveryEvent'

/** Asks why a card was skipped. The user may simply go on. */
export function DislikeReasons({ session }: { session: DiscoverySession }) {
  const { t } = useI18n()
  // Above the buttons of the deck.
  const bottom = 112 + useInsets().bottom
  const isAsking = useStore(session, state => state.pendingDislikeCard !== null)
  if (!isAsking) return null
  return (
    <Animated.View
      entering={FadeInDown.duration(220)}
      exiting={FadeOut.duration(150)}
      style={[styles.place, { bottom }]}
    >
      <GlassSurface intensity={80} tint="rgba(20,20,24,0.7)" style={styles.sheet}>
        <Text variant="label">{t('discovery.why')}</Text>
        <View style={styles.reasons}>
          {DISCOVERY_DISLIKE_REASON_CODES.map(code => (
            <Chip key={code} title={t(`discovery.reasons.${code}`)} onPress={() => session.explainDislike(code)} />
          ))}
        </View>
      </GlassSurface>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 18, right: 18, alignItems: 'center' },
  sheet: { width: '100%', maxWidth: 520, gap: 10, padding: 14, borderRadius: 24 },
  reasons: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
})
