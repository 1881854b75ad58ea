import { createContext, use } from 'react'
import { type Text, View, type ViewProps } from 'react-native'

export type SetInitialA11yFocus = (view: View | Text | null) => (() => void) | undefined

const ReadFirstContext = createContext<SetInitialA11yFocus | undefined>(undefined)

export const InitialA11yFocusProvider = ReadFirstContext.Provider

/**
 * The `ref` of what a phone's screen reader begins with when the layer around it opens. Titles have it by themselves; of
 * several, the first counts.
 */
export const useInitialA11yFocus = (isFirst = true) => (isFirst ? use(ReadFirstContext) : undefined)

/** The texts that say what a layer is about. Phones read them at once, and as one. */
export const InitialA11yFocus = ({ children, ...view }: ViewProps) => (
  <View ref={useInitialA11yFocus()} accessible {...view}>
    <ReadFirstContext value={undefined}>{children}</ReadFirstContext>
  </View>
)
