/** Runs so many works at a time. The others wait, in the order in which they came. */
export function limitConcurrency(places: number) {
  const waiting: (() => void)[] = []
  return async <Value>(work: () => Promise<Value>): Promise<Value> => {
    if (places > 0) places -= 1
    else await new Promise<void>(enter => waiting.push(enter))
    try {
      return await work()
    } finally {
      const enter = waiting.shift()
      // Who enters takes over the place.
      if (enter) enter()
      else places += 1
    }
  }
}
