import { useEffect, useEffectEvent, useMemo, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { haptic } from '@/platform/haptics'

import { playDoorSound } from './playDoorSound'
import { Stage } from './Stage'
import { HEADLINE, readTagline, saveNextSlot, type Tagline } from './taglines'
import { splashTimeline } from './timeline'

/** Plays over the whole app while it starts; touches pass through. */
export function SplashScreen({ onFinish }: { onFinish: () => void }) {
  const [tagline, setTagline] = useState<Tagline>()
  useEffect(() => {
    let isShown = true
    void readTagline().then(read => isShown && setTagline(read))
    return () => void (isShown = false)
  }, [])
  return (
    <View pointerEvents="none" aria-hidden style={[StyleSheet.absoluteFill, !tagline && styles.cover]}>
      {tagline && <Performance {...tagline} onFinish={onFinish} />}
    </View>
  )
}

function Performance({ line2, slotIndex, onFinish }: Tagline & { onFinish: () => void }) {
  const timeline = useMemo(() => splashTimeline(HEADLINE.length, line2.length), [line2])
  const end = useEffectEvent(() => {
    void saveNextSlot(slotIndex)
    onFinish()
  })
  useEffect(() => {
    let timers: ReturnType<typeof setTimeout>[] = []
    const stop = () => timers.forEach(clearTimeout)
    const start = () => {
      stop()
      timers = [setTimeout(openDoors, timeline.doorSound), setTimeout(end, timeline.end)]
    }
    // The animations start with the first frame, which is late while the app under them is busy loading.
    // A browser page in the background shows no frames, and there the splash has to end too.
    start()
    const firstFrame = requestAnimationFrame(start)
    return () => {
      cancelAnimationFrame(firstFrame)
      stop()
    }
  }, [timeline])
  return <Stage line2={line2} timeline={timeline} />
}

function openDoors() {
  playDoorSound()
  haptic('medium')
}

const styles = StyleSheet.create({ cover: { backgroundColor: '#000000' } })
