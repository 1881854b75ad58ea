import { Children, type ReactNode } from 'react'
import { Platform, StyleSheet, View } from 'react-native'

import { Icon, type IconGlyph } from '../Icon'
import { MAX_COMPACT_FONT_SCALE, Text } from '../Text'
import { useStyles } from '../theme/ThemeProvider'
import { type AnyColor, type Theme } from '../theme/tokens'

export type StatTileProps = {
  /** A number or a few words; they shrink rather than wrap. */
  value: string
  /** Names the value where its icon doesn't say enough. */
  label?: string
  /** Small, under the value. */
  note?: string
  icon?: IconGlyph
  /** Colour of the icon, and of the value if `isColored`. */
  color?: AnyColor
  isColored?: boolean
}

/** One figure; several stand in a `StatGrid`. */
export function StatTile({ value, label, note, icon, color = 'accent', isColored = false }: StatTileProps) {
  const styles = useStyles(createStyles)
  return (
    <View style={styles.tile}>
      {(icon || label !== undefined) && (
        <View style={styles.top}>
          {icon && <Icon icon={icon} size={label === undefined ? 22 : 16} color={color} />}
          {label !== undefined && (
            <Text variant="overline" numberOfLines={2} style={styles.label}>
              {label}
            </Text>
          )}
        </View>
      )}
      <Text
        variant={label === undefined || value.length > 9 ? 'strong' : 'price'}
        color={isColored ? color : undefined}
        numberOfLines={LINES}
        adjustsFontSizeToFit
        minimumFontScale={0.7}
      >
        {value}
      </Text>
      {note !== undefined && (
        <Text variant="caption" maxFontSizeMultiplier={MAX_COMPACT_FONT_SCALE}>
          {note}
        </Text>
      )}
    </View>
  )
}

export type StatGridProps = { columns?: 1 | 2 | 3; children: ReactNode }

export function StatGrid({ columns = 2, children }: StatGridProps) {
  return (
    <View style={gridStyles.grid}>
      {Children.toArray(children).map((tile, index) => (
        <View key={index} style={[gridStyles.cell, { width: `${100 / columns}%` }]}>
          {tile}
        </View>
      ))}
    </View>
  )
}

// `adjustsFontSizeToFit` doesn't work in browsers.
const LINES = Platform.OS === 'web' ? 2 : 1

const GAP = 10

const gridStyles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -GAP / 2 },
  cell: { padding: GAP / 2 },
})

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    tile: {
      flexGrow: 1,
      gap: space.tiny,
      padding: 10,
      borderRadius: radius.large,
      backgroundColor: colors.fill,
    },
    top: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    label: { flexShrink: 1, fontSize: 10, lineHeight: 13, letterSpacing: 0.2 },
  })
