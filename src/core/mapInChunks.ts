import { wait } from './wait'

/** Longer blocks would delay frames and touches. */
const TURN_MS = 8

/** `map` for long lists. Pauses for the event loop, so that the app stays responsive. */
export async function mapInChunks<Item, Made>(items: readonly Item[], make: (item: Item) => Made): Promise<Made[]> {
  const made: Made[] = []
  let startedAt = Date.now()
  for (const item of items) {
    made.push(make(item))
    if (Date.now() - startedAt < TURN_MS) continue
    await wait(0)
    startedAt = Date.now()
  }
  return made
}
