import { StyleSheet, type ViewStyle } from 'react-native'

// A card has two layers: the shell casts the shadow, and the face in it clips the content.

const face = (isDark: boolean, borderRadius: number): ViewStyle => ({
  borderRadius,
  overflow: 'hidden',
  borderWidth: StyleSheet.hairlineWidth,
  borderColor: isDark ? 'rgba(255,255,255,0.11)' : 'rgba(0,0,0,0.07)',
  backgroundColor: isDark ? '#1C1C1E' : '#FFFFFF',
})

export const profileHeaderCardShellStyle = (isDark: boolean): ViewStyle => ({
  borderRadius: 16,
  boxShadow: isDark ? '0px 12px 22px rgba(0,0,0,0.45)' : '0px 8px 20px rgba(37,48,65,0.15)',
})

export const profileHeaderCardFaceStyle = (isDark: boolean) => face(isDark, 16)

export const profileListCardShellStyle = (isDark: boolean): ViewStyle => ({
  borderRadius: 12,
  boxShadow: isDark ? '0px 10px 20px rgba(0,0,0,0.42)' : '0px 6px 18px rgba(37,48,65,0.13)',
})

export const profileListCardFaceStyle = (isDark: boolean) => face(isDark, 12)

export const profilePremiumCardShellStyle = (isDark: boolean, borderRadius = 20): ViewStyle => ({
  borderRadius,
  boxShadow: isDark ? '0px 14px 24px rgba(0,0,0,0.46)' : '0px 10px 22px rgba(30,38,52,0.16)',
})

/** Under the finger, on a surface that looks like leather. */
export const profileShopLeatherPressedBg = (isDark: boolean) =>
  isDark ? 'rgba(210,180,140,0.1)' : 'rgba(139,115,85,0.1)'
