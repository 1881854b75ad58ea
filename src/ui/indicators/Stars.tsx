import Star from 'lucide-react-native/icons/star'
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { useI18n } from '@/core/i18n'

import { Icon } from '../Icon'
import { type AnyColor } from '../theme/tokens'
import { Touchable } from '../Touchable'
import { withHaptic } from '../withHaptic'

export type StarsProps = {
  /** 0 to 5, shown in whole stars. */
  rating: number
  /** Lets the user give a rating of 1 to 5. */
  onChange?: (rating: number) => void
  /** Size of one star. */
  size?: number
  color?: AnyColor
  disabled?: boolean
  style?: StyleProp<ViewStyle>
}

/** A rating out of five, to show or to give. */
export function Stars({
  rating,
  onChange,
  size = onChange ? 34 : 15,
  color = '#f59e0b',
  disabled = false,
  style,
}: StarsProps) {
  const { t } = useI18n()
  const filled = Math.round(rating)
  const drawn = STARS.map(star => (
    <Icon key={star} icon={Star} size={size} color={star <= filled ? color : 'textFaint'} isFilled={star <= filled} />
  ))
  const nameOf = (value: number) => t('common.rating', { rating: Math.round(value * 10) / 10 })
  if (!onChange) {
    return (
      <View
        // On Android, screen readers would focus them separately from the button that may contain them.
        accessible={Platform.OS === 'ios'}
        role="img"
        aria-label={nameOf(rating)}
        style={[styles.row, { gap: size / 8 }, style]}
      >
        {drawn}
      </View>
    )
  }
  return (
    <View role="radiogroup" style={[styles.row, style]}>
      {STARS.map((star, index) => (
        <Touchable
          key={star}
          role="radio"
          label={nameOf(star)}
          aria-checked={star === filled}
          disabled={disabled}
          pressedScale={0.85}
          onPress={withHaptic('selection', () => onChange(star))}
          style={styles.button}
        >
          {drawn[index]}
        </Touchable>
      ))}
    </View>
  )
}

const STARS = [1, 2, 3, 4, 5]

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  button: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
})
