import { type Text, type View } from 'react-native'

/** Announces the text after the screen reader's current speech. Does nothing without a screen reader. */
export type Announce = (text: string) => void

/** Moves the focus of the screen reader, in a browser also that of the keyboard, to something that has opened. */
export type ReadFrom = (view: View | Text) => void
