import Zap from 'lucide-react-native/icons/zap'
import { useEffect } from 'react'
import { StyleSheet } from 'react-native'
import Animated, { FadeInUp, FadeOut } from 'react-native-reanimated'
import { useStore } from 'zustand'

import { useI18n } from '@/core/i18n'
import { announce } from '@/platform/announce'
import { GlassSurface, Icon, Text } from '@/ui'

import { GOLD } from './cards/colors'
import { type DiscoverySession } from './deck/discoverySession'

const SHOWN_MS = 3000

/** A short message after a fast track. */
export function Toast({ session }: { session: DiscoverySession }) {
  const { t } = useI18n()
  const toast = useStore(session, state => state.toast)
  const text = toast && t(toast.message)
  useEffect(() => {
    if (!text) return
    announce(text)
    const timer = setTimeout(() => session.setState({ toast: null }), SHOWN_MS)
    return () => clearTimeout(timer)
  }, [toast, text, session])
  if (!text) return null
  return (
    <Animated.View
      pointerEvents="none"
      entering={FadeInUp.duration(200)}
      exiting={FadeOut.duration(200)}
      style={styles.place}
    >
      <GlassSurface intensity={80} tint="rgba(20,20,24,0.7)" style={styles.pill}>
        <Icon icon={Zap} size={18} color={GOLD} isFilled />
        <Text variant="label" style={styles.text}>
          {text}
        </Text>
      </GlassSurface>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  place: { position: 'absolute', top: 90, left: 18, right: 18, alignItems: 'center' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: 24,
  },
  text: { flexShrink: 1, fontSize: 13 },
})
