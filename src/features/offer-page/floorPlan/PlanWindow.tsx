import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import {
  Backdrop,
  Layer,
  Photo,
  spring,
  Text,
  type Theme,
  Touchable,
  useInitialA11yFocus,
  useLayerIsOpen,
  useStyles,
} from '@/ui'

type PlanWindowProps = { visible: boolean; onClose: () => void; imageUrl: string }

/** The whole floor plan, in a window that looks like one of a desktop. */
export const PlanWindow = ({ visible, onClose, imageUrl }: PlanWindowProps) => (
  <Layer isOpen={visible} onBack={onClose}>
    <Plan onClose={onClose} imageUrl={imageUrl} />
  </Layer>
)

function Plan({ onClose, imageUrl }: Omit<PlanWindowProps, 'visible'>) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const isOpen = useLayerIsOpen()
  const shown = useSharedValue(0)
  useEffect(() => {
    shown.set(isOpen ? withSpring(1, spring(6, 40)) : withSpring(0, spring(8, 50)))
  }, [isOpen, shown])
  const appearance = useAnimatedStyle(() => {
    const now = shown.get()
    return { opacity: now, transform: [{ translateY: 100 * (1 - now) }, { scale: 0.8 + 0.2 * now }] }
  })
  return (
    <>
      <Backdrop onPress={onClose} blur={90} />
      <Animated.View
        role="dialog"
        aria-label={t('offer.detail.floorPlan.sectionTitle')}
        style={[styles.window, appearance]}
      >
        <View style={styles.bar}>
          <Touchable label={t('common.close')} onPress={onClose} hitSlop={16} style={[styles.dot, styles.close]} />
          <View style={[styles.dot, styles.amber]} />
          <View style={[styles.dot, styles.green]} />
          <Text ref={useInitialA11yFocus()} variant="label" align="center" numberOfLines={1} style={styles.title}>
            {PLAN_NAME}
          </Text>
          <View style={styles.balance} />
        </View>
        <Photo source={imageUrl} fit="contain" label={t('offer.detail.floorPlan.sectionTitle')} style={styles.plan} />
      </Animated.View>
    </>
  )
}

/** Shown whatever the name of the owner's file. */
const PLAN_NAME = 'Plan_Wnetrza.pdf'

const createStyles = ({ colors, isDark }: Theme) =>
  StyleSheet.create({
    window: {
      position: 'absolute',
      top: 80,
      bottom: 80,
      left: 16,
      right: 16,
      borderRadius: 20,
      borderWidth: 1,
      borderColor: colors.border,
      overflow: 'hidden',
      backgroundColor: colors.surfaceRaised,
    },
    bar: { flexDirection: 'row', alignItems: 'center', gap: 8, height: 44, paddingHorizontal: 16 },
    dot: { width: 12, height: 12, borderRadius: 6 },
    close: { backgroundColor: '#ff5f57' },
    amber: { backgroundColor: '#febc2e' },
    green: { backgroundColor: '#28c840' },
    title: { flex: 1 },
    // As wide as the dots, so that the title is centred.
    balance: { width: 52 },
    plan: { flex: 1, margin: 8, borderRadius: 12, backgroundColor: isDark ? '#000000' : '#ffffff' },
  })
