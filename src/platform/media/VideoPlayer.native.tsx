/*
 * Passes the uri to a player hook and shows that player in a native view. The caller's style comes
 * last, so it can override the black background.
 */
import { useVideoPlayer, VideoView } from 'expo-video'
import { StyleSheet } from 'react-native'

import { type VideoPlayerProps } from './types'

export function VideoPlayer({ uri, accessibilityLabel, style }: VideoPlayerProps) {
  const player = useVideoPlayer(uri)
  return (
    <VideoView
      player={player}
      nativeControls
      contentFit="contain"
      accessibilityLabel={accessibilityLabel}
      style={[styles.video, style]}
    />
  )
}

const styles = StyleSheet.create({ video: { backgroundColor: '#000' } })
