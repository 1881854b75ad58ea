/** Returns true if it has handled the action. */
export type BackListener = () => boolean

/** The system's back action (button or gesture). Calls the newest listener first, until one returns true. */
export type OnBackAction = (listener: BackListener) => () => void
