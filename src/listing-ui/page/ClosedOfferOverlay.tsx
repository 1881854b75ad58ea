import { LinearGradient } from 'expo-linear-gradient'
import ChevronLeft from 'lucide-react-native/icons/chevron-left'
import Compass from 'lucide-react-native/icons/compass'
import Lock from 'lucide-react-native/icons/lock'
import { type ReactNode } from 'react'
import { StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { type CSSAnimationProperties, cubicBezier } from 'react-native-reanimated'

import { formatDays, memberKey, useI18n } from '@/core/i18n'
import { type OfferClosingReason, PUBLICATION_DAYS } from '@/domain/listing'
import {
  enterAnimation,
  GlassSurface,
  Icon,
  type IconGlyph,
  LoopingView,
  Text,
  ThemeProvider,
  Touchable,
  withAlpha,
  withHaptic,
} from '@/ui'

type Reason = OfferClosingReason | 'UNKNOWN_CLOSED'

const reasonColors: Record<Reason, string> = {
  SOLD: '#10b981',
  EXPIRED: '#f59e0b',
  REJECTED: '#ef4444',
  ARCHIVED: '#9ca3af',
  INACTIVE: '#9ca3af',
  UNKNOWN_CLOSED: '#9ca3af',
}

type ClosedOfferOverlayProps = {
  visible: boolean
  reason: Reason
  /** Texts for visitors. Owners see others. */
  headline: string
  subline: string
  isOwner?: boolean
  /** Each button is only shown with its handler. */
  onGoBack?: () => void
  onBrowseSimilar?: () => void
}

/** Covers the page of a closed listing, and blocks all touches. */
export function ClosedOfferOverlay({ visible, headline, ...content }: ClosedOfferOverlayProps) {
  const { t } = useI18n()
  if (!visible) return null
  const title = content.isOwner ? t(`offer.closedOverlay.ownerHeadlines.${content.reason}`) : headline
  return (
    <ThemeProvider mode="dark">
      <View role="dialog" aria-modal aria-label={title} style={[StyleSheet.absoluteFill, styles.layer]}>
        {/* Outside of the fading view, because browsers don't blur inside of it. */}
        <GlassSurface intensity={70} tint="transparent" style={[StyleSheet.absoluteFill, styles.blur]} />
        <Animated.View style={[StyleSheet.absoluteFill, appear]}>
          <LinearGradient
            colors={['rgba(0,0,0,0.55)', 'rgba(0,0,0,0.78)', 'rgba(0,0,0,0.92)']}
            style={StyleSheet.absoluteFill}
          />
          <Content title={title} {...content} />
        </Animated.View>
      </View>
    </ThemeProvider>
  )
}

function Content({
  title,
  reason,
  subline,
  isOwner = false,
  onGoBack,
  onBrowseSimilar,
}: Omit<ClosedOfferOverlayProps, 'visible' | 'headline'> & { title: string }) {
  const { t } = useI18n()
  const color = reasonColors[reason]
  const fineprint = isOwner ? 'offer.closedOverlay.ownerFineprint' : 'offer.closedOverlay.viewerFineprint'
  return (
    <View style={styles.content}>
      <View style={[styles.lock, { borderColor: withAlpha(color, 0.35), backgroundColor: withAlpha(color, 0.1) }]}>
        <Icon icon={Lock} size={32} color={color} />
      </View>
      <View style={styles.caption}>
        <LoopingView motion={pulse} style={[styles.dot, { backgroundColor: color }]} />
        <Text variant="badge" color={color} style={styles.eyebrow}>
          {t('offer.closedOverlay.eyebrow')}
        </Text>
      </View>
      <Text
        variant="display"
        align="center"
        color="#ffffff"
        numberOfLines={2}
        adjustsFontSizeToFit
        minimumFontScale={0.85}
      >
        {title}
      </Text>
      <View style={[styles.divider, { backgroundColor: color }]} />
      <Text align="center" color="rgba(255,255,255,0.8)">
        {isOwner ? t(`offer.closedOverlay.ownerSublines.${reason}`) : subline}
      </Text>
      {(onGoBack || onBrowseSimilar) && (
        <View style={styles.buttons}>
          {onGoBack && (
            <OverlayButton icon={ChevronLeft} color="#111111" style={styles.back} onPress={onGoBack}>
              {t(isOwner ? 'offer.closedOverlay.backToPanel' : 'offer.closedOverlay.backToRadar')}
            </OverlayButton>
          )}
          {onBrowseSimilar && (
            <OverlayButton icon={Compass} color="#ffffff" style={styles.similar} onPress={onBrowseSimilar}>
              {t('offer.closedOverlay.similarOffers')}
            </OverlayButton>
          )}
        </View>
      )}
      <Text variant="caption" align="center" color="rgba(255,255,255,0.5)">
        {t(memberKey(fineprint, reason), { days: formatDays(PUBLICATION_DAYS) })}
      </Text>
    </View>
  )
}

type OverlayButtonProps = { icon: IconGlyph; color: string; style: ViewStyle; onPress: () => void; children: ReactNode }

function OverlayButton({ icon, color, style, onPress, children }: OverlayButtonProps) {
  return (
    <Touchable onPress={withHaptic('selection', onPress)} style={[styles.button, style]}>
      <Icon icon={icon} size={18} color={color} strokeWidth={2.4} />
      <Text variant="label" color={color} numberOfLines={1}>
        {children}
      </Text>
    </Touchable>
  )
}

const appear = enterAnimation(380, { opacity: 0 }, { opacity: 1 }, cubicBezier(0.33, 1, 0.68, 1))

const pulse: CSSAnimationProperties<ViewStyle> = {
  animationName: {
    from: { opacity: 0.4, transform: [{ scale: 1 }] },
    to: { opacity: 1, transform: [{ scale: 1.35 }] },
  },
  animationDuration: 1200,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: cubicBezier(0.45, 0, 0.55, 1),
}

const styles = StyleSheet.create({
  layer: { zIndex: 100 },
  blur: { borderWidth: 0 },
  content: {
    flex: 1,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    width: '100%',
    maxWidth: 440,
    padding: 20,
  },
  lock: { width: 84, height: 84, alignItems: 'center', justifyContent: 'center', borderRadius: 42, borderWidth: 1.5 },
  caption: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  eyebrow: { letterSpacing: 2.4, textTransform: 'uppercase' },
  divider: { width: 44, height: 3, borderRadius: 2 },
  // Side by side where both have room, else one under the other, equally wide.
  buttons: { flexDirection: 'row', flexWrap: 'wrap', alignSelf: 'stretch', gap: 10, marginVertical: 8 },
  button: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 48,
    paddingHorizontal: 14,
    borderRadius: 24,
  },
  back: { backgroundColor: '#ffffff' },
  similar: { borderWidth: 1, borderColor: 'rgba(255,255,255,0.25)', backgroundColor: 'rgba(255,255,255,0.14)' },
})
