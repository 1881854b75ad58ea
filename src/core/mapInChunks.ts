import { wait } from './wait'

/** Short enough for a frame and a touch to come through on time. */
const TURN_MS = 8

/** Makes something of each item of a long list. The screen goes on moving meanwhile. */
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
