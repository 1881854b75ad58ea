import { type ReactNode, type Ref } from 'react'
import { type LayoutChangeEvent, type ScrollView, StyleSheet, View } from 'react-native'
import Animated, { FadeInDown, LayoutAnimationConfig } from 'react-native-reanimated'

import {
  FormScroll,
  Icon,
  type IconGlyph,
  Text,
  type Theme,
  useColumnEdge,
  useInsets,
  useStyles,
  useTabBarInset,
} from '@/ui'

import { Stepper } from './Stepper'

type StepPageProps = {
  step: number
  title?: ReactNode
  /** Stays above the scrolling page, such as a map. */
  top?: ReactNode
  /** Shown at the end of the page: why the step matters. */
  hint?: StepHintProps
  ref?: Ref<ScrollView>
  /** Called when a finger touches the page, or the mouse wheel turns. */
  onTouchStart?: () => void
  children: ReactNode
}

/** A step of the wizard: where it stands, its title and its sections. */
export function StepPage({ step, title, top, hint, ref, onTouchStart, children }: StepPageProps) {
  const styles = useStyles(createStyles)
  const insets = useInsets()
  const paddingBottom = useTabBarInset()
  const paddingTop = top ? 20 : insets.top + 16
  return (
    <>
      {top}
      <FormScroll
        ref={ref}
        onTouchStart={onTouchStart}
        // Only browsers have this event, so its type is missing.
        {...({ onWheel: onTouchStart } as object)}
        contentContainerStyle={[styles.page, { paddingHorizontal: useColumnEdge(20), paddingTop, paddingBottom }]}
      >
        <Stepper step={step} />
        {title !== undefined && <Text variant="display">{title}</Text>}
        <LayoutAnimationConfig skipEntering>{children}</LayoutAnimationConfig>
        {hint && <StepHint {...hint} />}
      </FormScroll>
    </>
  )
}

type StepSectionProps = {
  title: string
  onLayout?: (event: LayoutChangeEvent) => void
  children: ReactNode
}

export function StepSection({ title, onLayout, children }: StepSectionProps) {
  const styles = useStyles(createStyles)
  return (
    <View onLayout={onLayout}>
      <Animated.View entering={FadeInDown.duration(450)} style={styles.section}>
        <Text variant="heading">{title}</Text>
        {children}
      </Animated.View>
    </View>
  )
}

type StepHintProps = { icon: IconGlyph; text: string }

function StepHint({ icon, text }: StepHintProps) {
  const styles = useStyles(createStyles)
  return (
    <View style={styles.hint}>
      <Icon icon={icon} size={18} color="accent" />
      <Text variant="caption" style={styles.hintText}>
        {text}
      </Text>
    </View>
  )
}

const createStyles = ({ colors, space, radius, isDark }: Theme) =>
  StyleSheet.create({
    page: { gap: space.huge },
    section: { gap: space.medium },
    hint: {
      flexDirection: 'row',
      gap: space.medium,
      padding: space.large,
      borderRadius: radius.large,
      borderWidth: 1,
      borderColor: isDark ? colors.border : colors.accentSoft,
      backgroundColor: isDark ? colors.fill : colors.accentSoft,
    },
    hintText: { flex: 1 },
  })
