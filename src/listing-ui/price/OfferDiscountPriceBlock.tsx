/*
 * Draws a badge with the discount and the struck-through former price: stacked by default, in one
 * row when compact. It only displays what it is given and doesn't calculate the discount from the
 * prices.
 */
import { StyleSheet, View } from 'react-native'

import { Text, type Theme, useStyles } from '@/ui'

type OfferDiscountPriceBlockProps = {
  discountPercent?: number | null
  /** The price before the discount. */
  listedPriceLabel?: string | null
  compact?: boolean
}

/** The discount of a listing, with its former price. */
export function OfferDiscountPriceBlock({
  discountPercent,
  listedPriceLabel,
  compact = false,
}: OfferDiscountPriceBlockProps) {
  const styles = useStyles(createStyles)
  // Both values are needed. A discount of 0 and an empty label hide the block just as null does,
  // so callers can pass optional data unchecked.
  if (!discountPercent || !listedPriceLabel) return null
  return (
    <View style={[styles.block, compact && styles.compactBlock]}>
      <View style={styles.badge}>
        <Text variant="badge" color="danger">{`−${discountPercent}%`}</Text>
      </View>
      <Text numberOfLines={1} color="textMuted" style={[styles.formerPrice, compact && styles.compactPrice]}>
        {listedPriceLabel}
      </Text>
    </View>
  )
}

/**
 * The compact styles come later in the style arrays, so their values win: the former price shrinks
 * from 16 to 12 but keeps its red line.
 */
const createStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    block: { alignItems: 'flex-start', gap: 6 },
    compactBlock: { flexDirection: 'row', alignItems: 'center' },
    badge: { paddingHorizontal: 8, paddingVertical: 3, borderRadius: radius.round, backgroundColor: colors.dangerSoft },
    formerPrice: {
      fontSize: 16,
      textDecorationLine: 'line-through',
      textDecorationColor: colors.danger,
    },
    compactPrice: { fontSize: 12, lineHeight: 16 },
  })
