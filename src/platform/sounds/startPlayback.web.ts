import { type StartPlayback } from './types'

export const startPlayback: StartPlayback = (source, onEnd, { volume = 1 } = {}) => {
  // In the web build, `require` of an asset returns its URL.
  const audio = new Audio(String(source))
  audio.volume = volume
  audio.onended = onEnd
  audio.onerror = onEnd
  return {
    started: audio.play(),
    stop: () => {
      audio.onerror = null
      audio.pause()
      // Ends a download that is still under way.
      audio.removeAttribute('src')
      audio.load()
    },
  }
}
