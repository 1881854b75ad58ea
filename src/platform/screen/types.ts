/** Keeps the screen on until the work has ended, because a locked phone pauses the app. */
export type KeepScreenOn = <Result>(work: () => Promise<Result>) => Promise<Result>
