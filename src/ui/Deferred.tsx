import { type PropsWithChildren, useEffect, useState } from 'react'

/** Renders its children after the first paint, for parts that the first screen can do without. */
export function Deferred({ children }: PropsWithChildren) {
  const [isPainted, setIsPainted] = useState(false)
  useEffect(() => {
    const frame = requestAnimationFrame(() => setIsPainted(true))
    return () => cancelAnimationFrame(frame)
  }, [])
  return isPainted && children
}
