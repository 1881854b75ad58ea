import { createContext, use } from 'react'
import { type Text, View, type ViewProps } from 'react-native'

export type NoteReadFirst = (view: View | Text | null) => (() => void) | undefined

const ReadFirstContext = createContext<NoteReadFirst | undefined>(undefined)

export const ReadFirstProvider = ReadFirstContext.Provider

/**
 * The `ref` of what a phone's screen reader begins with when the layer around it opens. Titles have it by themselves; of
 * several, the first counts.
 */
export const useReadFirst = (isFirst = true) => (isFirst ? use(ReadFirstContext) : undefined)

/** The texts that say what a layer is about. Phones read them at once, and as one. */
export const ReadFirst = ({ children, ...view }: ViewProps) => (
  <View ref={useReadFirst()} accessible {...view}>
    <ReadFirstContext value={undefined}>{children}</ReadFirstContext>
  </View>
)
