/*
 * Gives each sound its own player, which is released when a status reports the end or an error, or
 * when the caller stops it.
 */
import { createAudioPlayer, setAudioModeAsync } from 'expo-audio'

import { type StartPlayback } from './types'

export const startPlayback: StartPlayback = (source, onEnd, { volume = 1, isAmbient = false } = {}) => {
  const player = createAudioPlayer(source)
  player.volume = volume
  let isReleased = false
  const release = () => {
    // Stopping a sound that has already ended comes here again, when the player is gone.
    if (isReleased) return
    isReleased = true
    player.pause()
    player.remove()
    player.release()
  }

  const started = new Promise<void>((resolve, reject) => {
    player.addListener('playbackStatusUpdate', ({ playing, didJustFinish, error }) => {
      if (playing) resolve()
      // Has no effect on `started` once the sound has played, but the player is still released.
      if (error) reject(new Error(error))
      if (!error && !didJustFinish) return
      release()
      onEnd()
    })
    setAudioModeAsync({ playsInSilentMode: !isAmbient, interruptionMode: isAmbient ? 'mixWithOthers' : 'duckOthers' })
      .then(() => player.play())
      .catch(reject)
  })
  return { started, stop: release }
}
