import Sparkles from 'lucide-react-native/icons/sparkles'
import { useEffect, useEffectEvent } from 'react'
import { StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { type CSSAnimationProperties } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { Button, FullModal, Icon, Text, type Theme, useStyles } from '@/ui'

const SHOWN_FOR_MS = 2600

type ImportSuccessCinematicProps = { visible: boolean; onDone: () => void }

/** A short celebration of a new listing. It ends by itself. */
export const ImportSuccessCinematic = ({ visible, onDone }: ImportSuccessCinematicProps) => (
  <FullModal isOpen={visible} onClose={onDone} motion="fade" background="rgba(0,0,0,0.72)">
    <Celebration onDone={onDone} />
  </FullModal>
)

function Celebration({ onDone }: { onDone: () => void }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const end = useEffectEvent(onDone)
  useEffect(() => {
    const timer = setTimeout(() => end(), SHOWN_FOR_MS)
    return () => clearTimeout(timer)
  }, [])
  return (
    <View style={styles.screen}>
      <View style={StyleSheet.absoluteFill} pointerEvents="none">
        {rings.map((ring, index) => (
          <Animated.View key={index} style={[styles.ring, ring]} />
        ))}
        {confetti.map((piece, index) => (
          <Animated.View key={index} style={[styles.piece, piece]} />
        ))}
      </View>
      <Animated.View style={[styles.card, rise]}>
        <Icon icon={Sparkles} size={44} color={YELLOW} />
        <Text variant="title" align="center">
          {t('offer.portalImport.success.title')}
        </Text>
        <Text color="textMuted">{t('offer.portalImport.success.line')}</Text>
        <Button title={t('offer.portalImport.success.button')} onPress={onDone} style={styles.button} />
      </Animated.View>
    </View>
  )
}

type Look = ViewStyle & CSSAnimationProperties<ViewStyle>

const YELLOW = '#FFCC00'
const COLORS = ['#10B981', '#0A84FF', YELLOW, '#AF52DE', '#FF3B30']

const confetti = Array.from({ length: 26 }, (_, index): Look => {
  const aside = (index % 2 ? 1 : -1) * (16 + (index % 7) * 12)
  const fall = 560 + (index % 5) * 55
  return {
    left: `${8 + (index % 10) * 9}%`,
    backgroundColor: COLORS[index % COLORS.length],
    animationName: {
      from: { opacity: 1, transform: [{ translateX: 0 }, { translateY: -30 }, { rotate: '0deg' }] },
      to: {
        opacity: 0.15,
        transform: [{ translateX: aside }, { translateY: fall }, { rotate: `${220 + 17 * index}deg` }],
      },
    },
    animationDuration: 1300,
    animationDelay: 40 * index,
    animationTimingFunction: 'ease-out',
    animationFillMode: 'both',
  }
})

const rings = Array.from({ length: 4 }, (_, index): Look => ({
  left: `${18 + 20 * index}%`,
  top: index % 2 ? '28%' : '18%',
  animationName: {
    from: { opacity: 0.9, transform: [{ scale: 0.2 }] },
    to: { opacity: 0, transform: [{ scale: 1.6 }] },
  },
  animationDuration: 620,
  animationDelay: 180 * (index + 1),
  animationTimingFunction: 'ease-out',
  animationFillMode: 'both',
}))

/** Overshoots slightly. */
const rise: CSSAnimationProperties<ViewStyle> = {
  animationName: {
    '0%': { transform: [{ scale: 0.92 }] },
    '60%': { transform: [{ scale: 1.03 }] },
    '100%': { transform: [{ scale: 1 }] },
  },
  animationDuration: 420,
  animationTimingFunction: 'ease-out',
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    screen: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
    piece: { position: 'absolute', top: 70, width: 8, height: 16, borderRadius: 2 },
    ring: {
      position: 'absolute',
      width: 120,
      height: 120,
      marginLeft: -60,
      borderRadius: 60,
      borderWidth: 2,
      borderColor: YELLOW,
    },
    card: {
      alignItems: 'center',
      gap: space.small,
      width: '82%',
      maxWidth: 420,
      padding: space.huge,
      borderRadius: radius.giant,
      backgroundColor: colors.surface,
    },
    button: { alignSelf: 'stretch', marginTop: space.medium },
  })
