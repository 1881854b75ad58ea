import { type PropsWithChildren, useEffect, useState } from 'react'

/** For what the first picture of a screen can do without: it is drawn as soon as that picture stands. */
export function Deferred({ children }: PropsWithChildren) {
  const [isPainted, setIsPainted] = useState(false)
  useEffect(() => {
    const frame = requestAnimationFrame(() => setIsPainted(true))
    return () => cancelAnimationFrame(frame)
  }, [])
  return isPainted && children
}
