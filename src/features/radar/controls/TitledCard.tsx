import { type ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Card, Text } from '@/ui'

type TitledCardProps = { title: string; style?: StyleProp<ViewStyle>; children: ReactNode }

/** Titled section like `InfoGroup`, for content other than rows. */
export const TitledCard = ({ title, style, children }: TitledCardProps) => (
  <View style={styles.titled}>
    <Text variant="overline" role="heading" style={styles.title}>
      {title}
    </Text>
    <Card style={[styles.card, style]}>{children}</Card>
  </View>
)

const styles = StyleSheet.create({
  titled: { gap: 8 },
  title: { marginHorizontal: 16 },
  card: { gap: 16 },
})
