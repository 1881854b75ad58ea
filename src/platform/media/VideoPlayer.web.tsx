/*
 * Puts a browser video element into a view that takes the caller's style. The video fills this
 * frame uncropped, so the background shows where their proportions differ.
 */
import { StyleSheet, View } from 'react-native'

import { type VideoPlayerProps } from './types'

export function VideoPlayer({ uri, accessibilityLabel, style }: VideoPlayerProps) {
  return (
    <View style={[styles.frame, style]}>
      <video
        src={uri}
        controls
        playsInline
        preload="metadata"
        aria-label={accessibilityLabel}
        style={{ width: '100%', height: '100%', objectFit: 'contain' }}
      />
    </View>
  )
}

const styles = StyleSheet.create({ frame: { backgroundColor: '#000' } })
