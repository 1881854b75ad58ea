import X from 'lucide-react-native/icons/x'
import { type ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'

import { Icon, type IconGlyph } from './Icon'
import { IconButton } from './IconButton'
import { Backdrop } from './layers/Backdrop'
import { InitialA11yFocus } from './layers/InitialA11yFocus'
import { Layer, useLayerIsOpen } from './layers/Layer'
import { fadeOut, popIn } from './layers/layerMotion'
import { Text } from './Text'
import { useStyles } from './theme/ThemeProvider'
import { type Theme } from './theme/tokens'

export type GateCardProps = {
  isOpen: boolean
  /** Called by the close button, the back action and Escape; also by a press beside the card, unless `isStrict`. */
  onClose: () => void
  icon: IconGlyph
  title: string
  text: string
  /** Advantages of an account. */
  points?: readonly { icon: IconGlyph; text: string }[]
  /** Ignores presses beside the card, for pages that can't be seen without an account. */
  isStrict?: boolean
  /** Buttons, one below the other. */
  children: ReactNode
}

/** Explains why something needs an account or a verified phone number. */
export function GateCard({ isOpen, ...card }: GateCardProps) {
  return (
    <Layer isOpen={isOpen} onBack={card.onClose}>
      <Gate {...card} />
    </Layer>
  )
}

function Gate({ onClose, icon, title, text, points, isStrict = false, children }: Omit<GateCardProps, 'isOpen'>) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const isOpen = useLayerIsOpen()
  return (
    <View style={styles.screen}>
      <Backdrop onPress={isStrict ? nothing : onClose} />
      <Animated.View role="dialog" aria-label={title} style={[styles.card, isOpen ? popIn : fadeOut]}>
        <ScrollView
          scrollsToTop={false}
          style={styles.scroll}
          contentContainerStyle={styles.content}
          alwaysBounceVertical={false}
        >
          <View style={styles.disc}>
            <Icon icon={icon} size={30} color="accent" />
          </View>
          <InitialA11yFocus style={styles.texts}>
            <Text variant="title" align="center">
              {title}
            </Text>
            <Text color="textMuted" align="center" style={styles.text}>
              {text}
            </Text>
          </InitialA11yFocus>
          {points && (
            <View style={styles.points}>
              {points.map(point => (
                <View key={point.text} style={styles.point}>
                  <Icon icon={point.icon} size={18} color="accent" />
                  <Text variant="label" style={styles.pointText}>
                    {point.text}
                  </Text>
                </View>
              ))}
            </View>
          )}
        </ScrollView>
        {/* On low screens the texts scroll, and the buttons stay visible. */}
        <View style={styles.ways}>{children}</View>
        <IconButton icon={X} label={t('common.close')} kind="quiet" size={32} onPress={onClose} style={styles.cross} />
      </Animated.View>
    </View>
  )
}

const nothing = () => {}

const createStyles = ({ colors, space, radius, shadow }: Theme) =>
  StyleSheet.create({
    screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
    card: {
      width: '100%',
      maxWidth: 400,
      maxHeight: '92%',
      borderRadius: radius.giant,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
      backgroundColor: colors.surfaceRaised,
      boxShadow: shadow.floating,
    },
    scroll: { flexGrow: 0 },
    content: { gap: space.medium, padding: space.huge, paddingBottom: 0 },
    disc: {
      alignSelf: 'center',
      alignItems: 'center',
      justifyContent: 'center',
      width: 60,
      height: 60,
      borderRadius: radius.huge,
      backgroundColor: colors.accentSoft,
    },
    texts: { gap: space.medium },
    text: { fontSize: 15, lineHeight: 21 },
    points: { gap: space.medium, padding: space.large, borderRadius: radius.large, backgroundColor: colors.fill },
    point: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
    pointText: { flex: 1 },
    ways: { gap: space.small, padding: space.huge, paddingTop: space.large },
    cross: { position: 'absolute', top: 14, right: 14 },
  })
