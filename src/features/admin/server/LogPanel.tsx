import { useRef } from 'react'
import { Platform, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'

import { Text } from '@/ui'

import { formatTimeOfDay } from '../shared/warsawTime'

const NEAR_END = 24

/** End of the server's log. Scrolls to new lines, unless the user has scrolled up. */
export function LogPanel({ log }: { log: { text: string; collectedAt: number } | undefined }) {
  const { height } = useWindowDimensions()
  const scroller = useRef<ScrollView>(null)
  const isAtEnd = useRef(true)
  return (
    <View style={styles.window}>
      <View style={styles.bar}>
        {['#FF5F57', '#FEBC2E', '#28C840'].map(backgroundColor => (
          <View key={backgroundColor} style={[styles.dot, { backgroundColor }]} />
        ))}
        <Text variant="badge" color="#9aa0a6" numberOfLines={1} style={styles.title}>
          pm2 logs · nieruchomosci
        </Text>
        {log && (
          <Text variant="badge" color="#9aa0a6">
            {formatTimeOfDay(log.collectedAt)}
          </Text>
        )}
      </View>
      <ScrollView
        scrollsToTop={false}
        ref={scroller}
        onContentSizeChange={() => isAtEnd.current && scroller.current?.scrollToEnd({ animated: false })}
        onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
          isAtEnd.current = contentOffset.y + layoutMeasurement.height > contentSize.height - NEAR_END
        }}
        scrollEventThrottle={100}
        style={{ maxHeight: Math.min(160, height * 0.2) }}
        contentContainerStyle={styles.content}
      >
        <Text selectable color="#4ade80" style={styles.text}>
          {log?.text || 'Ładowanie logów PM2…'}
        </Text>
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  window: { overflow: 'hidden', borderRadius: 14, backgroundColor: '#0d1117' },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 6, padding: 10, backgroundColor: '#161b22' },
  dot: { width: 9, height: 9, borderRadius: 5 },
  title: { flex: 1, marginLeft: 4 },
  content: { padding: 10 },
  text: {
    fontFamily: Platform.select({ ios: 'Menlo', default: 'monospace' }),
    fontSize: 10,
    lineHeight: 14,
    letterSpacing: 0,
  },
})
