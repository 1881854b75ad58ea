import { useNavigation } from '@react-navigation/native'
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Header, type Theme, useInsets, useStyles } from '@/ui'

type EventPageProps = {
  title: string
  /** At the right of the title. */
  right?: ReactNode
  children: ReactNode
}

/** A page about events: its title with the way back, and the rest under it. */
export function EventPage({ title, right, children }: EventPageProps) {
  const styles = useStyles(createStyles)
  const insets = useInsets()
  const navigation = useNavigation()
  return (
    <View style={[styles.page, { paddingTop: insets.top + 8 }]}>
      <View style={styles.head}>
        <Header title={title} onBack={navigation.goBack} right={right} />
      </View>
      {children}
    </View>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.background },
    head: { paddingHorizontal: space.large, paddingBottom: space.small },
  })
