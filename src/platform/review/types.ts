export type Review = {
  /** Whether there is a store in which the app can be rated. */
  hasStore: boolean
  /** Asks for a review inside the app. False when that isn't possible here. */
  request: () => Promise<boolean>
}
