/** Lets the picture that the system shows while the app loads fade away, in place of vanishing. */
export type HideSplashScreen = (milliseconds: number) => void
