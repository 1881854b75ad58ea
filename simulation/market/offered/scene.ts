import { type Talk } from '../views'
import { type Answer, HOUR, type Person, type World } from '../world'

/** What the app offers somebody at one moment. */
export interface Offered {
  name: string
  /** Ends much of what could still happen. */
  isRare?: boolean
  take: () => Promise<Answer>
}

/** Who looks, and at what. */
export interface Scene {
  world: World
  person: Person
  /** The home as this person's app gets it; empty where it doesn't. */
  offer: Record<string, unknown>
  talks: readonly Talk[]
  /** Decides on amounts and times. */
  value: number
  ask: (call: string, body?: object) => Promise<Answer>
}

export const inHours = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString()
export const amountOf = (value: number) => 400_000 + 10_000 * (value % 20)
