/*
 * Puts a `Header` above the children on a full-height background. The children get no padding here
 * and have to bring their own.
 */
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Header, type HeaderProps } from '../Header'
import { useInsets } from '../layers/useInsets'
import { useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'
import { useColumnEdge } from './useColumnEdge'

/** A plain page with a title and a back button. */
export function TitledPage({
  children,
  ...header
}: Omit<HeaderProps, 'onClose' | 'closeLabel'> & { children: ReactNode }) {
  const styles = useStyles(createStyles)
  // Keeps the header 8 points below the top inset: an inset of 47 gives 55.
  const paddingTop = useInsets().top + 8
  // The header follows the centred column: in a window 1000 wide, its side padding is 16 + (1000 -
  // 600) / 2 = 216.
  return (
    <View style={[styles.page, { paddingTop }]}>
      <View style={[styles.head, { paddingHorizontal: useColumnEdge(16) }]}>
        <Header {...header} />
      </View>
      {children}
    </View>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.background },
    head: { paddingBottom: space.small },
  })
