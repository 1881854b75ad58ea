import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type Fact } from '@/listing-ui'
import { Icon, Text, type Theme, Touchable, useStyles, withAlpha, withHaptic } from '@/ui'

type OptionTilesProps<Value> = {
  options: readonly Fact<Value>[]
  value: Value | '' | null
  onSelect: (value: Value) => void
}

/** Large tiles, two in a row. */
export function OptionTiles<Value extends string>({ options, value, onSelect }: OptionTilesProps<Value>) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  return (
    <View role="radiogroup" style={styles.tiles}>
      {options.map(({ name, title, icon }) => {
        const isSelected = name === value
        const color = isSelected ? 'onAccent' : 'text'
        return (
          <View key={name} style={styles.cell}>
            <Touchable
              role="radio"
              label={t(title)}
              aria-checked={isSelected}
              pressedScale={0.985}
              onPress={withHaptic('medium', () => onSelect(name))}
              style={[styles.tile, isSelected && styles.selected]}
            >
              <Icon icon={icon} size={26} color={isSelected ? 'onAccent' : 'accent'} />
              <Text variant="strong" color={color} align="center" numberOfLines={2}>
                {t(title)}
              </Text>
              {!isSelected && (
                <Text variant="caption" align="center" numberOfLines={2}>
                  {t('addOffer.step1.optionTapHint')}
                </Text>
              )}
            </Touchable>
          </View>
        )
      })}
    </View>
  )
}

const GAP = 12

const createStyles = ({ colors, radius, shadow }: Theme) =>
  StyleSheet.create({
    tiles: { flexDirection: 'row', flexWrap: 'wrap', margin: -GAP / 2 },
    cell: { width: '50%', padding: GAP / 2 },
    tile: {
      flex: 1,
      minHeight: 112,
      alignItems: 'center',
      justifyContent: 'center',
      gap: 6,
      padding: GAP,
      borderRadius: radius.huge,
      borderWidth: 1,
      borderColor: colors.border,
      backgroundColor: colors.surface,
      boxShadow: shadow.card,
    },
    selected: {
      borderColor: colors.accent,
      backgroundColor: colors.accent,
      boxShadow: `0px 8px 20px ${withAlpha(colors.accent, 0.35)}`,
    },
  })
