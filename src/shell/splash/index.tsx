import { useEffect, useEffectEvent, useMemo, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { haptic } from '@/platform/haptics'

import { playDoorSound } from './playDoorSound'
import { Stage } from './Stage'
import { HEADLINE, readTagline, saveNextSlot, type Tagline } from './taglines'
import { splashTimeline } from './timeline'

type SplashProps = {
  /** It stands on the screen: from now on the system plays it by itself, however busy the app is. */
  onDrawn: () => void
  onFinish: () => void
}

/** Plays over the whole app while it starts; touches pass through. */
export function SplashScreen(props: SplashProps) {
  const [tagline, setTagline] = useState<Tagline>()
  useEffect(() => {
    let isShown = true
    void readTagline().then(read => isShown && setTagline(read))
    return () => void (isShown = false)
  }, [])
  return (
    <View pointerEvents="none" aria-hidden style={[StyleSheet.absoluteFill, !tagline && styles.cover]}>
      {tagline && <Performance {...tagline} {...props} />}
    </View>
  )
}

function Performance({ line2, slotIndex, onDrawn, onFinish }: Tagline & SplashProps) {
  const timeline = useMemo(() => splashTimeline(HEADLINE.length, line2.length), [line2])
  const end = useEffectEvent(() => {
    void saveNextSlot(slotIndex)
    onFinish()
  })
  const stand = useEffectEvent(onDrawn)
  useEffect(() => {
    let timers: ReturnType<typeof setTimeout>[] = []
    const stop = () => timers.forEach(clearTimeout)
    const start = () => {
      stop()
      timers = [
        setTimeout(openDoors, timeline.doorSound, Date.now() + timeline.doorSound),
        setTimeout(end, timeline.end),
      ]
    }
    // The animations start with the first frame. A browser page in the background shows none, and there the splash has
    // to end too.
    start()
    const firstFrame = requestAnimationFrame(() => {
      start()
      stand()
    })
    return () => {
      cancelAnimationFrame(firstFrame)
      stop()
    }
  }, [timeline])
  return <Stage line2={line2} timeline={timeline} />
}

const LATE_MS = 500

function openDoors(time: number) {
  // Who left the app meanwhile comes back to open doors: whatever was due then comes at once.
  if (Date.now() > time + LATE_MS) return
  playDoorSound()
  haptic('medium')
}

const styles = StyleSheet.create({ cover: { backgroundColor: '#000000' } })
