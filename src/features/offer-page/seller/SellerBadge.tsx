import ChevronRight from 'lucide-react-native/icons/chevron-right'
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { initialsOf } from '@/domain/profiles'
import { Avatar, Icon, Stars, Text, type Theme, Touchable, useIsNarrow, useStyles } from '@/ui'

import { type Seller } from './sellerTexts'

type SellerBadgeProps = {
  seller: Seller
  /** Shows a chevron. */
  onPress?: () => void
  /** Small lines below the stars. */
  children?: ReactNode
}

/** Initials, name and rating, with `children` below. */
export function SellerBadge({ seller, onPress, children }: SellerBadgeProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const isNarrow = useIsNarrow()
  const name = seller.name ?? t('offer.shared.sellerFallback')
  const isCompany = seller.companyName !== null
  const frame = [styles.badge, isCompany && styles.company]
  const content = (
    <>
      {!isNarrow && (
        <Avatar source={null} size={36} initials={initialsOf(name, 2)} color={isCompany ? ORANGE : GREEN} />
      )}
      <View style={styles.texts}>
        <View style={styles.name}>
          <Text variant="label" numberOfLines={2} style={styles.shrinking}>
            {name}
          </Text>
          {onPress && <Icon icon={ChevronRight} size={16} color="textFaint" />}
        </View>
        <Stars rating={seller.rating} size={11} />
        {children}
      </View>
    </>
  )
  if (!onPress) return <View style={frame}>{content}</View>
  return (
    <Touchable onPress={onPress} style={frame}>
      {content}
    </Touchable>
  )
}

const ORANGE = ['#fb923c', '#c2410c'] as const
const GREEN = ['#34d399', '#047857'] as const

const createStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    badge: {
      // Beside a long price, the name has to shrink, because a fraction of a pixel less would truncate the price.
      flexShrink: 10_000,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      minWidth: 116,
      maxWidth: '56%',
      padding: 8,
      borderRadius: radius.huge,
      borderWidth: 1,
      borderColor: 'transparent',
      backgroundColor: colors.fill,
    },
    company: { borderColor: '#f97316' },
    texts: { flexShrink: 1, gap: 2 },
    name: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    shrinking: { flexShrink: 1 },
  })
