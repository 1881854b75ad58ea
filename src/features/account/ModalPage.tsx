import { type ReactNode, type Ref } from 'react'
import { Platform, type ScrollView, StyleSheet, View } from 'react-native'

import { useScreenFocus } from '@/core/hooks'
import { FormScroll, GlassSurface, Grabber, Text, type Theme, useBackHandler, useInsets, useStyles } from '@/ui'

/** Without the safe area above. */
const BAR_HEIGHT = 60

type ModalPageProps = {
  title: string
  /** Also called by the back action and the Escape key. */
  onClose: () => void
  /** At the right end of the bar. */
  right?: ReactNode
  scrollRef?: Ref<ScrollView>
  children: ReactNode
}

/** A modal route. Its content scrolls under a translucent bar. */
export function ModalPage({ title, onClose, right, scrollRef, children }: ModalPageProps) {
  const styles = useStyles(createStyles)
  const insets = useInsets()
  useBackHandler(useScreenFocus() ? onClose : undefined)
  // iOS shows modal routes as cards below the status bar.
  const barHeight = (Platform.OS === 'ios' ? 0 : insets.top) + BAR_HEIGHT
  return (
    <View style={styles.page}>
      <FormScroll
        ref={scrollRef}
        contentContainerStyle={[styles.room, { paddingTop: barHeight, paddingBottom: insets.bottom }]}
      >
        <View style={styles.content}>{children}</View>
      </FormScroll>
      <GlassSurface intensity={80} style={[styles.bar, { height: barHeight }]}>
        <Grabber />
        <View style={styles.row}>
          <Text variant="heading" role="heading" align="center" numberOfLines={2} style={styles.title}>
            {title}
          </Text>
          {right}
        </View>
      </GlassSurface>
    </View>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.background },
    room: { flexGrow: 1 },
    content: { flexGrow: 1, width: '100%', maxWidth: 600, alignSelf: 'center' },
    bar: {
      position: 'absolute',
      top: 0,
      left: 0,
      right: 0,
      justifyContent: 'flex-end',
      borderWidth: 0,
      borderBottomWidth: StyleSheet.hairlineWidth,
    },
    row: { flexDirection: 'row', alignItems: 'center', gap: space.medium, height: 46, paddingHorizontal: space.large },
    title: { flex: 1 },
  })
