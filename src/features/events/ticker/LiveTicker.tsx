import ChevronRight from 'lucide-react-native/icons/chevron-right'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { type CSSTransitionProperties } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { Icon, TAB_BAR_LIVE_GROOVE_HEIGHT, Text, type Theme, Touchable, useStyles, useTabBarSize } from '@/ui'

import { ScrollingNewsLine } from '../shared/ScrollingNewsLine'
import { navigateTabBarTickerAction } from './tickerAction'
import { TickerEngine } from './TickerEngine'
import { CLOSING_MS, OPENING_MS, type TickerPhase, useTickerStrip } from './useTickerStrip'

/** News in a thin strip on the tab bar, which hides together with the bar. */
export function LiveTicker({ isHidden }: { isHidden: boolean }) {
  const { locale } = useI18n()
  return (
    <>
      <TickerEngine />
      {/* Restarts with a new language, because a running message keeps its old one. */}
      <Strip key={locale} isHidden={isHidden} />
    </>
  )
}

const PX_PER_SECOND = 26

function Strip({ isHidden }: { isHidden: boolean }) {
  const styles = useStyles(createStyles)
  const { width } = useWindowDimensions()
  const { height } = useTabBarSize()
  const { message, phase, close } = useTickerStrip()
  const press = () => {
    if (!message || phase === 'closing') return
    haptic('light')
    if (navigateTabBarTickerAction(message.action)) close()
  }
  const translateX = phase === 'parked' ? -width : phase === 'closing' ? width : 0
  const isRead = phase === 'scrolling'
  return (
    <View
      pointerEvents={message ? 'auto' : 'none'}
      style={[styles.place, { bottom: height }, isHidden && styles.hidden]}
    >
      <Animated.View style={[styles.panel, slides[phase], { transform: [{ translateX }] }]}>
        <Animated.View style={[styles.content, fades[isRead ? 'in' : 'out'], { opacity: isRead ? 1 : 0 }]}>
          <View style={styles.lane}>
            {isRead && message && (
              <ScrollingNewsLine
                key={message.id}
                text={message.bodyText}
                textStyle={styles.text}
                pxPerSec={PX_PER_SECOND}
                height={20}
                repeat="once"
                onPassComplete={close}
              />
            )}
          </View>
          {message && (
            <Touchable
              label={`${message.ctaLabel}, ${message.bodyText}`}
              onPress={press}
              hitSlop={10}
              style={styles.button}
            >
              <Text variant="badge" color="accent" numberOfLines={1} style={styles.label}>
                {message.ctaLabel}
              </Text>
              <Icon icon={ChevronRight} size={12} color="accent" strokeWidth={2.6} />
            </Touchable>
          )}
        </Animated.View>
      </Animated.View>
    </View>
  )
}

const move = (
  property: 'transform' | 'opacity',
  transitionDuration: number,
  transitionTimingFunction: 'ease-in' | 'ease-out',
): CSSTransitionProperties => ({ transitionProperty: [property], transitionDuration, transitionTimingFunction })

const opening = move('transform', OPENING_MS, 'ease-out')
const slides: Record<TickerPhase, CSSTransitionProperties> = {
  // Jumps back to the left edge while invisible.
  parked: move('transform', 0, 'ease-out'),
  opening,
  scrolling: opening,
  closing: move('transform', CLOSING_MS, 'ease-in'),
}

const fades = { in: move('opacity', 260, 'ease-out'), out: move('opacity', 180, 'ease-out') }

const createStyles = ({ colors, isDark }: Theme) =>
  StyleSheet.create({
    place: { position: 'absolute', left: 0, right: 0, height: TAB_BAR_LIVE_GROOVE_HEIGHT, overflow: 'hidden' },
    hidden: { display: 'none' },
    panel: {
      flex: 1,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
      backgroundColor: isDark ? 'rgba(12,12,14,0.96)' : 'rgba(255,255,255,0.96)',
    },
    content: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 10 },
    lane: { flex: 1 },
    text: { fontSize: 11, lineHeight: 14, fontWeight: '600', color: colors.text },
    button: { flexDirection: 'row', alignSelf: 'stretch', alignItems: 'center', gap: 2, maxWidth: 124 },
    label: { flexShrink: 1, fontSize: 10, lineHeight: 13 },
  })
