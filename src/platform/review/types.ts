/** Asks for a store review inside the app. False when that isn't possible here. */
export type RequestReview = () => Promise<boolean>
