/** Fades out the splash screen that the system shows while the app loads. */
export type HideSplashScreen = (milliseconds: number) => void
