import Hand from 'lucide-react-native/icons/hand'
import { StyleSheet, View } from 'react-native'

import { Icon } from '../Icon'
import { backAndForth } from '../motion/backAndForth'
import { LoopingView } from '../motion/LoopingView'
import { Text } from '../Text'
import { useTheme } from '../theme/ThemeProvider'

/** An animated hand that shows how to turn the wheel. Covers its values. */
export function WheelHint({ text }: { text: string }) {
  const { colors } = useTheme()
  return (
    <View style={[styles.cover, { backgroundColor: colors.surface }]} pointerEvents="none">
      <LoopingView motion={swing}>
        <Icon icon={Hand} size={30} color="accent" />
      </LoopingView>
      <Text variant="badge" color="accent" numberOfLines={1} style={styles.text}>
        {text}
      </Text>
    </View>
  )
}

const swing = backAndForth(650, {
  from: { transform: [{ translateY: -14 }, { scale: 0.85 }] },
  to: { transform: [{ translateY: 0 }, { scale: 1 }] },
})

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 2 },
  text: { textTransform: 'uppercase' },
})
