/*
 * Lays out one block of a form: a row with the title and an optional note, then the children, then
 * an optional caption below.
 */
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/ui'

type SectionProps = {
  /**
   * Takes the free width of its row, which pushes the note to the right edge.
   */
  title: string
  /** At the right of the title. */ note?: string
  /**
   * Left out only when undefined; an empty string still renders a caption.
   */
  footer?: string
  children: ReactNode
}

/** A section of a form with a small title. */
export const Section = ({ title, note, footer, children }: SectionProps) => (
  <View style={styles.section}>
    <View style={styles.top}>
      <Text variant="overline" role="heading" style={styles.title}>
        {title}
      </Text>
      {note !== undefined && (
        <Text variant="caption" numberOfLines={1}>
          {note}
        </Text>
      )}
    </View>
    {children}
    {footer !== undefined && (
      <Text variant="caption" style={styles.footer}>
        {footer}
      </Text>
    )}
  </View>
)

const styles = StyleSheet.create({
  section: { gap: 10 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 12, marginHorizontal: 12 },
  title: { flex: 1 },
  footer: { marginHorizontal: 12 },
})
