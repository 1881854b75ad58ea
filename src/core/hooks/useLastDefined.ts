import { useState } from 'react'

/** The latest value that there was. Each poll begins without a failure, and what tells of the last one must not blink. */
export function useLastDefined<Value>(value: Value | null | undefined): Value | null | undefined {
  const [last, setLast] = useState(value)
  if (value != null && value !== last) setLast(value)
  return value ?? last
}
