import { StyleSheet } from 'react-native'

import { GlassSurface, useTheme } from '@/ui'

export function TabBarBackground() {
  const { isDark } = useTheme()
  return <GlassSurface intensity={isDark ? 62 : 78} pointerEvents="none" style={styles.background} />
}

const styles = StyleSheet.create({ background: { ...StyleSheet.absoluteFill, borderWidth: 0 } })
