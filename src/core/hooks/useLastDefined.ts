import { useState } from 'react'

/**
 * Returns the latest defined value, so that content doesn't flicker. For instance, a query without data resets its
 * error at each refetch.
 */
export function useLastDefined<Value>(value: Value | null | undefined): Value | null | undefined {
  const [last, setLast] = useState(value)
  if (value != null && value !== last) setLast(value)
  return value ?? last
}
