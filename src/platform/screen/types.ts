/** Keeps the screen from going dark by itself until the work has ended: a locked phone halts what the app is at. */
export type KeepScreenOn = <Result>(work: () => Promise<Result>) => Promise<Result>
