import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text, type Theme, useStyles } from '@/ui'

import { OfferDiscountPriceBlock } from './OfferDiscountPriceBlock'

export type PriceBlockProps = {
  /** Small and grey above the price. */
  label?: string
  price: string
  /** The converted price, or the original one if `price` is converted. */
  otherCurrency?: string | null
  perSquareMetre?: string | null
  discountPercent?: number | null
  /** The price before the discount. */
  listedPriceLabel?: string | null
  /** Pills beside the price per m². */
  children?: ReactNode
}

/** The price of a listing, with optional details. */
export function PriceBlock(props: PriceBlockProps) {
  const { label, price, otherCurrency, perSquareMetre, discountPercent, listedPriceLabel, children } = props
  const styles = useStyles(createStyles)
  return (
    <View style={styles.block}>
      {label !== undefined && <Text variant="overline">{label}</Text>}
      <OfferDiscountPriceBlock discountPercent={discountPercent} listedPriceLabel={listedPriceLabel} compact />
      <Text variant="price" numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.8} style={styles.price}>
        {price}
      </Text>
      {Boolean(otherCurrency) && (
        <Text variant="caption" numberOfLines={2}>
          {otherCurrency}
        </Text>
      )}
      {(Boolean(perSquareMetre) || children !== undefined) && (
        <View style={styles.more}>
          {Boolean(perSquareMetre) && (
            <Text variant="label" color="textMuted">
              {perSquareMetre}
            </Text>
          )}
          {children}
        </View>
      )}
    </View>
  )
}

const createStyles = ({ space }: Theme) =>
  StyleSheet.create({
    block: { flexShrink: 1, gap: 2 },
    price: { fontSize: 24, lineHeight: 30 },
    more: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.small, marginTop: 2 },
  })
