import { type Talk } from '../views'
import { type Answer, HOUR, type Person, type World } from '../world'

/** An action that the app offers to a user at the moment. */
export interface Offered {
  name: string
  /** Offered in one step of ten, because it ends much of what could still happen. */
  isRare?: boolean
  take: () => Promise<Answer>
}

/** A user and what this user's app shows. */
export interface Scene {
  world: World
  person: Person
  /** The listing as the service sends it to this user. Empty if the user may not see it. */
  offer: Record<string, unknown>
  talks: readonly Talk[]
  /** A random number that decides on amounts and times. */
  value: number
  ask: (call: string, body?: object) => Promise<Answer>
}

export const inHours = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString()
export const amountOf = (value: number) => 400_000 + 10_000 * (value % 20)
