import { type Text, type View } from 'react-native'

/** Has a screen reader say the text once it has said the rest. Without one, nothing happens. */
export type Announce = (text: string) => void

/** Leads a screen reader, and in a browser the keyboard, to what has opened, which it then reads. */
export type ReadFrom = (view: View | Text) => void
