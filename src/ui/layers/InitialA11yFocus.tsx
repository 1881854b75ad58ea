import { createContext, use } from 'react'
import { type Text, View, type ViewProps } from 'react-native'

export type SetInitialA11yFocus = (view: View | Text | null) => (() => void) | undefined

const ReadFirstContext = createContext<SetInitialA11yFocus | undefined>(undefined)

export const InitialA11yFocusProvider = ReadFirstContext.Provider

/**
 * Returns a `ref` for the view that screen readers on phones read first when its layer opens. Titles have it already;
 * the first such view counts.
 */
export const useInitialA11yFocus = (isFirst = true) => (isFirst ? use(ReadFirstContext) : undefined)

/** Wraps the texts that explain a layer. Screen readers on phones read them first, as one element. */
export const InitialA11yFocus = ({ children, ...view }: ViewProps) => (
  <View ref={useInitialA11yFocus()} accessible {...view}>
    <ReadFirstContext value={undefined}>{children}</ReadFirstContext>
  </View>
)
