import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Avatar, Stars, Text } from '@/ui'

import { initialsOf } from './sellerTexts'

type SellerBadgeProps = { name: string; isCompany: boolean; rating: number; children?: ReactNode }

/** Initials, name and stars; below them what else there is to say. */
export const SellerBadge = ({ name, isCompany, rating, children }: SellerBadgeProps) => (
  <>
    <Avatar source={null} size={36} initials={initialsOf(name)} color={isCompany ? ORANGE : GREEN} />
    <View style={styles.texts}>
      <Text variant="label" numberOfLines={1}>
        {name}
      </Text>
      <Stars rating={rating} size={11} />
      {children}
    </View>
  </>
)

const ORANGE = ['#fb923c', '#c2410c'] as const
const GREEN = ['#34d399', '#047857'] as const

/** Of the frame around a company. */
export const COMPANY_COLOR = '#f97316'

const styles = StyleSheet.create({ texts: { flexShrink: 1, gap: 2 } })
