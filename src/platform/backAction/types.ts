/** Answers true when it has dealt with the action. */
export type BackListener = () => boolean

/** The system's back action (button or gesture). The newest listener is asked first, until one answers true. */
export type OnBackAction = (listener: BackListener) => () => void
