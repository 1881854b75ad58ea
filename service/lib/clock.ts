export interface Clock {
  now(): number
  moveTo(time: number): void
  reset(): void
}

/** The system time plus an offset. */
export function systemClock(): Clock {
  let offset = 0
  return {
    now: () => Date.now() + offset,
    moveTo: time => void (offset = time - Date.now()),
    reset: () => void (offset = 0),
  }
}

/** Stands still until it is moved. */
export function fakeClock(start: string): Clock {
  let time = Date.parse(start)
  return {
    now: () => time,
    moveTo: next => void (time = next),
    reset: () => void (time = Date.parse(start)),
  }
}
