import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { FadeInUp } from 'react-native-reanimated'

import { type DealCounterparty } from '@/domain/deals'
import { type Theme, useStyles, useTheme, withHaptic } from '@/ui'

import { DealCard } from '../cards/DealCard'
import { tintOf } from '../looks'
import { type DealRow } from '../state/arrangeDeals'
import { useDealListSettings } from '../state/dealListSettings'
import { OpenStackHeading } from './OpenStackHeading'
import { type RowTransition } from './rowTransition'
import { SectionHeading } from './SectionHeading'
import { StackCard } from './StackCard'

type RowOfDealsProps = {
  row: DealRow
  onOpenPartner: (partner: DealCounterparty) => void
  toggleStack: (rowKey: string) => void
  /** Plays the entrance animation. */
  isOpening: boolean
  glide: RowTransition
}

export function RowOfDeals({ row, onOpenPartner, toggleStack, isOpening, glide }: RowOfDealsProps) {
  if (row.kind === 'card') {
    return (
      <Ground row={row} isOpening={isOpening}>
        <DealCard {...row.listed} canDelete={row.canDelete} onOpenPartner={onOpenPartner} />
      </Ground>
    )
  }
  if (row.kind === 'heading') {
    const { section, isFolded } = row
    const toggle = () => {
      if (section === 'presentation') return
      glide(isFolded ? 360 : 280, () => void useDealListSettings.getState().togglePhaseSection(section))
    }
    return (
      <Ground row={row} isOpening={isOpening}>
        <SectionHeading heading={row} onToggle={toggle} />
      </Ground>
    )
  }
  const { section, stack, key } = row
  const toggle = withHaptic('selection', () => glide(stack.isOpen ? 240 : 320, () => toggleStack(key)))
  return (
    <Ground row={row} isOpening={isOpening}>
      {stack.isOpen ? (
        <OpenStackHeading stack={stack} onToggle={toggle} />
      ) : (
        <StackCard phase={section} stack={stack} onToggle={toggle} />
      )}
    </Ground>
  )
}

/** Background that the rows of an open section share, in its colour. */
function Ground({ row, isOpening, children }: { row: DealRow; isOpening: boolean; children: ReactNode }) {
  const theme = useTheme()
  const styles = useStyles(createStyles)
  const { section, kind, isLast } = row
  const isHeading = kind === 'heading'
  const entering = isOpening && section !== null ? entrances[section] : undefined
  if (section === null || (isHeading && row.isFolded)) {
    return (
      <Animated.View entering={entering} style={styles.bare}>
        {children}
      </Animated.View>
    )
  }
  return (
    <Animated.View entering={entering} style={isLast && styles.end}>
      <View
        style={[
          styles.ground,
          { backgroundColor: tintOf(theme, section) },
          isHeading && styles.top,
          isLast && styles.bottom,
        ]}
      >
        {children}
      </View>
    </Animated.View>
  )
}

const enterAfter = (ms: number) => FadeInUp.springify().damping(15).stiffness(135).mass(0.85).delay(ms)

const entrances = {
  presentation: enterAfter(0),
  started: enterAfter(90),
  active: enterAfter(180),
  finalized: enterAfter(270),
}

const createStyles = ({ radius }: Theme) =>
  StyleSheet.create({
    // Leaves room for the pin on the upper edge.
    bare: { paddingVertical: 8 },
    ground: { paddingHorizontal: 10, paddingTop: 6, paddingBottom: 8 },
    top: { borderTopLeftRadius: radius.giant, borderTopRightRadius: radius.giant, paddingHorizontal: 14 },
    bottom: { borderBottomLeftRadius: radius.giant, borderBottomRightRadius: radius.giant, paddingBottom: 12 },
    end: { paddingBottom: 14 },
  })
