import { StyleSheet, View } from 'react-native'

import { chatColors, Text, withAlpha } from '@/ui'

const color = chatColors.dark.primary

/** Seal on an agreed price or date. */
export const Seal = ({ title, text }: { title: string; text?: string }) => (
  <View style={styles.seal}>
    <Text variant="badge" color={color} style={styles.brand}>
      {'BRONTAVI™'}
    </Text>
    <Text variant="heading" color={color} align="center">
      {title}
    </Text>
    {text !== undefined && (
      <Text variant="badge" color={color} align="center">
        {text}
      </Text>
    )}
  </View>
)

const styles = StyleSheet.create({
  seal: {
    alignSelf: 'center',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 20,
    paddingVertical: 10,
    borderRadius: 14,
    borderWidth: 2,
    borderColor: color,
    backgroundColor: withAlpha(color, 0.1),
    transform: [{ rotate: '-2deg' }],
  },
  brand: { letterSpacing: 2 },
})
