import { useEffect, useEffectEvent, useMemo, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { haptic } from '@/platform/haptics'
import { playSound } from '@/platform/sounds'

import { Stage } from './Stage'
import { HEADLINE, readTagline, saveNextSlot, type Tagline } from './taglines'
import { splashTimeline } from './timeline'

type SplashProps = {
  /** Called once the animation is on the screen. From then on it is played natively, however busy the app is. */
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
    // The timers restart with the first frame, when the animations begin. Browser tabs in the background render no
    // frames, but the splash has to end there, too.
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
  // Timers that were due in the background fire when the user returns. The doors are open by then.
  if (Date.now() > time + LATE_MS) return
  playDoorSound()
  haptic('medium')
}

const LONGEST_MS = 5000

function playDoorSound() {
  const stop = playSound(require('../../../assets/sounds/door.mp3'), { volume: 0.24, isAmbient: true })
  setTimeout(stop, LONGEST_MS)
}

const styles = StyleSheet.create({ cover: { backgroundColor: '#000000' } })
