import CircleAlert from 'lucide-react-native/icons/circle-alert'
import { StyleSheet, View } from 'react-native'

import { plural, useI18n } from '@/core/i18n'
import { useRadarStore } from '@/features/radar'
import {
  type AnyColor,
  colorOf,
  GlassSurface,
  Icon,
  Pill,
  Text,
  type Theme,
  Touchable,
  useStyles,
  useTheme,
  withAlpha,
  withHaptic,
} from '@/ui'

import { searchAreaOf } from '../map/searchArea'
import { type RadarHomeProps } from '../RadarHomeScreen'
import { useHomeListings } from '../state/homeListings'
import { canShowMatches, useHome, useHomeStore } from '../state/homeStore'
import { useListReason } from './useListReason'

type ReasonPillProps = Pick<RadarHomeProps, 'navigation'> & {
  /** Moves the map back to the searched area. */
  onRefocus: () => void
}

/** Explains the list above the cards, or in place of an empty one, and offers next steps. */
export function ReasonPill({ navigation, onRefocus }: ReasonPillProps) {
  const { t } = useI18n()
  const theme = useTheme()
  const styles = useStyles(createStyles)
  const isEmpty = useHomeListings().visible.length === 0
  const reason = useListReason(navigation)
  const hasArea = useHome(state => searchAreaOf(state.search) !== null)
  const color = isEmpty ? 'warning' : reason.color
  const tone = colorOf(theme, color)
  return (
    <View pointerEvents="box-none" style={styles.place}>
      <GlassSurface
        tint={theme.isDark ? 'rgba(20,20,22,0.62)' : 'rgba(255,255,255,0.78)'}
        style={[styles.pill, isEmpty && styles.tall, { borderColor: withAlpha(tone, isEmpty ? 0.33 : 0.2) }]}
      >
        {hasArea && (
          <Touchable
            label={t('radar.home.refocusSearchAreaA11y')}
            onPress={withHaptic('selection', onRefocus)}
            style={StyleSheet.absoluteFill}
          />
        )}
        <View style={[styles.bubble, { backgroundColor: withAlpha(tone, 0.13) }]}>
          <Icon icon={isEmpty ? CircleAlert : reason.icon} size={14} color={tone} strokeWidth={2.4} />
        </View>
        <View style={[styles.texts, isEmpty && styles.wide]}>
          <Text variant="label" numberOfLines={2}>
            {reason.title}
          </Text>
          <Text variant="caption" numberOfLines={isEmpty ? undefined : 4} style={styles.text}>
            {reason.text}
          </Text>
        </View>
        <Ways ways={reason.ways} color={color} />
      </GlassSurface>
    </View>
  )
}

const matchForms = {
  one: 'radar.plural.matchOne',
  few: 'radar.plural.matchFew',
  many: 'radar.plural.matchMany',
} as const

function Ways({ ways, color }: { ways: ReturnType<typeof useListReason>['ways']; color: AnyColor }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const count = useRadarStore(state => state.shownMatchIds.length)
  const isOffered = useHome(canShowMatches) && count > 0
  const store = useHomeStore()
  return (
    <View style={styles.ways}>
      {isOffered ? (
        <Pill
          title={t('radar.home.showRadarMatches', { count })}
          label={t('radar.home.showRadarMatchesA11y', { count, matches: t(plural(count, matchForms)) })}
          color="accent"
          hasDot
          onPress={withHaptic('selection', store.showMatches)}
          style={styles.way}
        />
      ) : (
        ways.map(({ title, run }) => (
          <Pill key={title} title={title} color={color} onPress={withHaptic('selection', run)} style={styles.way} />
        ))
      )}
    </View>
  )
}

const createStyles = ({ shadow }: Theme) =>
  StyleSheet.create({
    place: { alignSelf: 'center', alignItems: 'center', width: '100%', maxWidth: 460, paddingHorizontal: 20 },
    pill: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      maxWidth: '100%',
      minHeight: 46,
      paddingVertical: 7,
      paddingHorizontal: 10,
      borderRadius: 23,
      borderWidth: 1,
      boxShadow: shadow.raised,
    },
    tall: { flexWrap: 'wrap', minHeight: 64 },
    bubble: { width: 26, height: 26, alignItems: 'center', justifyContent: 'center', borderRadius: 13 },
    texts: { flexShrink: 1, pointerEvents: 'none' },
    // A button that leaves too little room for the text wraps to the next line.
    wide: { flexGrow: 1, flexBasis: 150 },
    text: { fontSize: 12, lineHeight: 16 },
    ways: { flexShrink: 0, alignItems: 'flex-end', gap: 6, marginLeft: 'auto' },
    way: { minHeight: 30, paddingHorizontal: 11 },
  })
