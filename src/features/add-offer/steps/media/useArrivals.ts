import { useEffect, useState } from 'react'

import { haptic } from '@/platform/haptics'

const TICK_MS = 180

/** Progress in percent, by photo URI. */
type Arrivals = Readonly<Record<string, number>>

/** Simulated progress of new photos, each at its own pace. Those present on the first render are complete. */
export function useArrivals(images: readonly string[]): (uri: string) => number {
  const [arrivals, setArrivals] = useState<Arrivals>(() => Object.fromEntries(images.map(uri => [uri, 100])))
  const arrived = images.filter(uri => arrivals[uri] === 100).length
  const isArriving = arrived < images.length

  useEffect(() => {
    if (!isArriving) return
    const timer = setInterval(
      () => setArrivals(known => Object.fromEntries(images.map(uri => [uri, grow(known[uri] ?? 0)]))),
      TICK_MS,
    )
    return () => clearInterval(timer)
  }, [isArriving, images])

  const [seen, setSeen] = useState(arrived)
  useEffect(() => {
    if (arrived > seen) haptic('success')
    setSeen(arrived)
  }, [arrived, seen])

  return uri => arrivals[uri] ?? 0
}

const grow = (percent: number) => Math.min(100, percent + 8 + Math.floor(Math.random() * 12))
