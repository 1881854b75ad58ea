import { StyleSheet, View } from 'react-native'

import { type ListingStatusGroup, statusGroupColors } from '@/domain/listing'
import { backAndForth, colorOf, LoopingView, useTheme } from '@/ui'

/** A status dot: pulses for listings on the market, blinks for pending ones, and is steady for archived ones. */
export function StatusLight({ group }: { group: ListingStatusGroup | null }) {
  const color = { backgroundColor: colorOf(useTheme(), statusGroupColors[group ?? 'ARCHIVED']) }
  return (
    <View style={styles.light}>
      <LoopingView motion={glows[group ?? 'ARCHIVED']} style={[styles.glow, color]} />
      <View style={[styles.core, color]} />
    </View>
  )
}

const glows = {
  ACTIVE: backAndForth(1500, {
    from: { opacity: 0.15, transform: [{ scale: 1 }] },
    to: { opacity: 0.4, transform: [{ scale: 1.3 }] },
  }),
  PENDING: backAndForth(400, { from: { opacity: 0.4 }, to: { opacity: 0.08 } }),
  ARCHIVED: undefined,
}

const styles = StyleSheet.create({
  light: { alignItems: 'center', justifyContent: 'center', width: 14, height: 14 },
  glow: { position: 'absolute', width: 14, height: 14, borderRadius: 7, opacity: 0.3 },
  core: { width: 8, height: 8, borderRadius: 4 },
})
