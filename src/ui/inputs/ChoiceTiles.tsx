import { type ReactNode, useRef } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Text } from '../Text'
import { useStyles, useTheme } from '../theme/ThemeProvider'
import { type AnyColor, colorOf, textColorOf, type Theme, withAlpha } from '../theme/tokens'
import { Touchable } from '../Touchable'
import { withHaptic } from '../withHaptic'

export type ChoiceProps<Value> = {
  value: Value | null
  onChange: (value: Value) => void
  /** For screen readers, like "Day of the visit". */
  label: string
  /** "grid" shows all options at once, "row" scrolls sideways. */
  layout?: 'grid' | 'row'
  color?: AnyColor
}

type Tile = { label: string; title: string; over?: string; under?: string }

type ChoiceTilesProps = Omit<ChoiceProps<never>, 'value' | 'onChange'> & {
  tiles: readonly Tile[]
  selected: number
  onSelect: (index: number) => void
  /** For the grid layout. */
  columns: number
  /** Width of a tile in the row layout. */
  width: number
}

/** Options of up to three lines; one of them is chosen. */
export function ChoiceTiles({
  tiles,
  selected,
  onSelect,
  label,
  layout = 'grid',
  color = 'accent',
  columns,
  width,
}: ChoiceTilesProps) {
  const theme = useTheme()
  const styles = useStyles(createStyles)
  const tint = colorOf(theme, color)
  const chosen = { backgroundColor: withAlpha(tint, theme.isDark ? 0.2 : 0.12), borderColor: tint }
  const drawn = tiles.map((tile, index) => {
    const isSelected = index === selected
    const ink = isSelected ? textColorOf(theme, color) : undefined
    return (
      <View key={tile.label} style={layout === 'grid' ? [styles.cell, { width: `${100 / columns}%` }] : { width }}>
        <Touchable
          role="radio"
          label={tile.label}
          aria-checked={isSelected}
          pressedScale={0.95}
          onPress={withHaptic('selection', () => onSelect(index))}
          style={[styles.tile, isSelected && chosen]}
        >
          {tile.over !== undefined && (
            <Text variant="caption" color={ink} numberOfLines={1}>
              {tile.over}
            </Text>
          )}
          <Text variant="heading" color={ink} numberOfLines={1}>
            {tile.title}
          </Text>
          {tile.under !== undefined && (
            <Text variant="caption" color={ink} numberOfLines={1}>
              {tile.under}
            </Text>
          )}
        </Touchable>
      </View>
    )
  })
  if (layout === 'grid') {
    return (
      <View role="radiogroup" aria-label={label} style={styles.grid}>
        {drawn}
      </View>
    )
  }
  return (
    <TileRow label={label} offset={selected * (width + GAP)}>
      {drawn}
    </TileRow>
  )
}

function TileRow({ label, offset, children }: { label: string; offset: number; children: ReactNode }) {
  const styles = useStyles(createStyles)
  const row = useRef<ScrollView>(null)
  return (
    <ScrollView
      ref={row}
      horizontal
      scrollsToTop={false}
      showsHorizontalScrollIndicator={false}
      role="radiogroup"
      aria-label={label}
      // Scrolls to the selected tile, with a part of the previous one still visible.
      onLayout={() => row.current?.scrollTo({ x: Math.max(0, offset - 60), animated: false })}
      contentContainerStyle={styles.row}
    >
      {children}
    </ScrollView>
  )
}

const GAP = 8

const createStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -GAP / 2 },
    cell: { padding: GAP / 2 },
    row: { gap: GAP },
    tile: {
      alignItems: 'center',
      justifyContent: 'center',
      minHeight: 44,
      paddingVertical: 8,
      borderRadius: radius.medium,
      borderWidth: 1.5,
      borderColor: 'transparent',
      backgroundColor: colors.fill,
    },
  })
