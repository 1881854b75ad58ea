import { StyleSheet, View } from 'react-native'

import { UserRegionFlag } from './UserRegionFlag'

/** A small flag above the corner of the chip that it is placed in. Draws nothing without a two-letter country code. */
export function CountryChipHangingFlag({ iso, isDark }: { iso?: string | null; isDark?: boolean }) {
  const code = iso?.trim().toUpperCase() ?? ''
  if (!/^[A-Z]{2}$/.test(code)) return null
  return (
    <View style={styles.hanger} pointerEvents="none">
      <View style={styles.pole} />
      <UserRegionFlag fallbackIso={code} size={20} isDark={isDark} />
    </View>
  )
}

const styles = StyleSheet.create({
  hanger: { position: 'absolute', top: -22, right: 0, zIndex: 1, alignItems: 'center' },
  // Negative margin, because the pole has to bridge the space in which the flag sways.
  pole: { width: 2, height: 8, marginBottom: -3, borderRadius: 1, backgroundColor: '#8E8E93' },
})
