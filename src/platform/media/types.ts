import { type StyleProp, type ViewStyle } from 'react-native'

/** The video plays in place with the platform's own controls, the whole picture on black. */
export type VideoPlayerProps = { uri: string; accessibilityLabel: string; style?: StyleProp<ViewStyle> }

export type AudioPlayer = {
  /** The address that plays now, or is about to. */
  playingUri: string | null
  /**
   * Pauses the address when it is playing; otherwise plays it from its beginning, in place of what played before.
   * Sounds on a silenced phone too. Rejects when the file can't be played.
   */
  toggle: (uri: string) => Promise<void>
}

/** One player, which falls silent when the component goes away. */
export type UseAudioPlayer = () => AudioPlayer
