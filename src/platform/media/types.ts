import { type StyleProp, type ViewStyle } from 'react-native'

/** The video plays in place with the platform's own controls, the whole picture on black. */
export type VideoPlayerProps = { uri: string; accessibilityLabel: string; style?: StyleProp<ViewStyle> }

export type AudioPlayer = {
  /** The file that is playing, or about to. */
  playingUri: string | null
  /**
   * Stops the file if it is playing. Otherwise plays it from the beginning, and stops any other file. Also plays on a
   * muted phone. Rejects if the file can't be played.
   */
  toggle: (uri: string) => Promise<void>
}

/** One player for the component. Stops when it unmounts. */
export type UseAudioPlayer = () => AudioPlayer
