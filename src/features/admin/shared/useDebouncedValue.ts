import { useEffect, useState } from 'react'

const PAUSE_MS = 280

/** What is typed, once the fingers rest: nobody needs an answer to every letter. */
export function useDebouncedValue(text: string): string {
  const [settled, setSettled] = useState(text)
  useEffect(() => {
    const timer = setTimeout(() => setSettled(text), PAUSE_MS)
    return () => clearTimeout(timer)
  }, [text])
  return settled
}
