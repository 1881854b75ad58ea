/** Runs at most `places` tasks at a time. The others wait in a queue. */
export function limitConcurrency(places: number) {
  const waiting: (() => void)[] = []
  return async <Value>(work: () => Promise<Value>): Promise<Value> => {
    if (places > 0) places -= 1
    else await new Promise<void>(enter => waiting.push(enter))
    try {
      return await work()
    } finally {
      const enter = waiting.shift()
      // Hands the slot to the next waiting task.
      if (enter) enter()
      else places += 1
    }
  }
}
