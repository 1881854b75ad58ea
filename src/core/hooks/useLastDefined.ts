import { useState } from 'react'

/** Returns the latest defined value. Queries reset their error at a refetch, and its message must not flicker. */
export function useLastDefined<Value>(value: Value | null | undefined): Value | null | undefined {
  const [last, setLast] = useState(value)
  if (value != null && value !== last) setLast(value)
  return value ?? last
}
