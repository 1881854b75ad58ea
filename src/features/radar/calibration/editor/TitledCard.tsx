import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Card, Text } from '@/ui'

/** A section with its heading, as an `InfoGroup` has it, for anything but rows. */
export const TitledCard = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.titled}>
    <Text variant="overline" role="heading" style={styles.title}>
      {title}
    </Text>
    <Card style={styles.card}>{children}</Card>
  </View>
)

const styles = StyleSheet.create({
  titled: { gap: 8 },
  title: { marginHorizontal: 16 },
  card: { gap: 16 },
})
