/** Lets the picture that the system shows while the app loads fade away, in place of vanishing. */
export type FadeLaunchPicture = (milliseconds: number) => void
