import { type ReactNode } from 'react'
import { StyleSheet } from 'react-native'

import { FormScroll, useInsets } from '@/ui'

type EventScrollProps = {
  gap: number
  /** Height of a bar that covers the end of the page. */
  barHeight?: number
  children: ReactNode
}

/** The scrolling content of a page about an event. */
export function EventScroll({ gap, barHeight, children }: EventScrollProps) {
  const insets = useInsets()
  const paddingBottom = barHeight === undefined ? insets.bottom + 32 : barHeight + 24
  return <FormScroll contentContainerStyle={[styles.content, { gap, paddingBottom }]}>{children}</FormScroll>
}

const styles = StyleSheet.create({
  content: { width: '100%', maxWidth: 600, alignSelf: 'center', paddingHorizontal: 16, paddingTop: 8 },
})
