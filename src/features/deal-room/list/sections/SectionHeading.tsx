import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Collapsible, colorOf, Icon, Text, type Theme, useIsNarrow, useStyles, useTheme, withAlpha } from '@/ui'

import { AttentionBadge, AttentionDot } from '../cards/marks'
import { sectionLooks, tintOf } from '../looks'
import { type DealRow } from '../state/arrangeDeals'

type SectionHeadingProps = {
  heading: Extract<DealRow, { kind: 'heading' }>
  onToggle: () => void
}

/** Heading of a section. All but the upcoming visits can be folded; a folded one lies on a deck of cards. */
export function SectionHeading({ heading, onToggle }: SectionHeadingProps) {
  const { section, count, isFolded, needsAttention } = heading
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const isNarrow = useIsNarrow()
  const { icon, color } = sectionLooks[section]
  const tint = { backgroundColor: tintOf(useTheme(), section) }
  const overline = t(`dealroom.list.sections.${section}.eyebrow`)
  const title = t(`dealroom.list.sections.${section}.title`, { count })
  const hint = <Text variant="caption">{t(`dealroom.list.sections.${section}.hint`)}</Text>
  if (section === 'presentation') {
    return (
      <View>
        <View style={styles.still}>
          <Icon icon={icon} color={color} />
          <View style={styles.texts}>
            <Text variant="overline">{overline}</Text>
            <Text variant="heading" role="heading" color={color}>
              {title}
            </Text>
          </View>
        </View>
        {hint}
      </View>
    )
  }
  return (
    <View style={isFolded && { paddingBottom: deckSize(count) * STEP }}>
      {isFolded && <SectionDeck count={count} color={color} />}
      <View style={isFolded && styles.folded}>
        <Collapsible
          icon={icon}
          color={color}
          overline={overline}
          title={title}
          right={needsAttention && <View>{isNarrow ? <AttentionDot /> : <AttentionBadge />}</View>}
          isOpen={!isFolded}
          onToggle={onToggle}
          style={[styles.heading, isFolded ? tint : styles.open, needsAttention && styles.awaited]}
        >
          {hint}
        </Collapsible>
      </View>
    </View>
  )
}

const STEP = 4.2

const deckSize = (count: number) => Math.min(Math.max(count - 1, 1), 8)

/** Deck of cards behind the heading of a folded section. */
function SectionDeck({ count, color }: { count: number; color: string }) {
  const styles = useStyles(createStyles)
  const backgroundColor = withAlpha(colorOf(useTheme(), color), 0.7)
  return Array.from({ length: deckSize(count) }, (_, index) => {
    const step = index + 1
    return (
      <View
        key={index}
        style={[
          styles.layer,
          {
            backgroundColor,
            opacity: Math.max(0.16, 0.34 - index * 0.03),
            bottom: deckSize(count) * STEP,
            transform: [
              { perspective: 1200 },
              { translateY: step * STEP },
              { rotateX: `${step * 1.7}deg` },
              { rotate: `${step * -0.4}deg` },
              { scaleX: 1 - step * 0.012 },
            ],
          },
        ]}
      />
    )
  })
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    still: { flexDirection: 'row', alignItems: 'center', gap: space.medium, paddingVertical: space.small },
    texts: { flex: 1, gap: 1 },
    heading: { paddingHorizontal: space.medium, borderRadius: radius.huge },
    open: { marginBottom: space.small },
    awaited: { boxShadow: `0px 0px 12px ${withAlpha(colors.danger, 0.3)}` },
    // Opaque, so that the deck doesn't show through.
    folded: { borderRadius: radius.huge, backgroundColor: colors.surface },
    layer: { position: 'absolute', top: 0, left: 0, right: 0, borderRadius: radius.huge },
  })
