/*
 * Builds an audio hook around a given way to start playback. The ref `held` tells callbacks at
 * once which playback counts, while the state `playingUri` is what the component renders.
 */
import { useCallback, useEffect, useRef, useState } from 'react'

import { type Playback, type StartPlayback } from '../sounds/types'
import { type UseAudioPlayer } from './types'

export const makeUseAudioPlayer = (startPlayback: StartPlayback): UseAudioPlayer =>
  function useAudioPlayer() {
    const [playingUri, setPlayingUri] = useState<string | null>(null)
    const held = useRef<Playback | null>(null)

    const silence = useCallback(() => {
      held.current?.stop()
      held.current = null
    }, [])
    useEffect(() => silence, [silence])

    const toggle = async (uri: string) => {
      silence()
      setPlayingUri(null)
      // The running file was pressed again, so stopping it was all there was to do.
      if (uri === playingUri) return
      // A late end or failure of a replaced playback must not clear the uri of its successor.
      const isCurrent = () => held.current === playback
      const playback = startPlayback(uri, () => isCurrent() && setPlayingUri(null))
      held.current = playback
      setPlayingUri(uri)
      try {
        await playback.started
      } catch (error) {
        // Stopping a sound while it loads is no failure.
        if (!isCurrent()) return
        setPlayingUri(null)
        throw error
      }
    }
    return { playingUri, toggle }
  }
