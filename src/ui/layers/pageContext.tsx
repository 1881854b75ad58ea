import { createContext, type PropsWithChildren, type ReactNode, useContext, useMemo } from 'react'

/** Puts a piece into all page contexts that are around the reader. */
export const PageContexts = createContext((piece: ReactNode) => piece)

/**
 * What the pieces of a page have in common: its provider, and the hook that reads it. An ordinary context ends at a
 * sheet, which is drawn elsewhere; these go along into it.
 */
export function createPageContext<Value extends object>(page: string) {
  const Context = createContext<Value | null>(null)

  function Provider({ value, children }: PropsWithChildren<{ value: Value }>) {
    const putIntoOuter = useContext(PageContexts)
    const putInto = useMemo(
      () => (piece: ReactNode) => putIntoOuter(<Context value={value}>{piece}</Context>),
      [putIntoOuter, value],
    )
    return (
      <PageContexts value={putInto}>
        <Context value={value}>{children}</Context>
      </PageContexts>
    )
  }

  function useValue(): Value {
    const value = useContext(Context)
    if (!value) throw new Error(`Outside of ${page}`)
    return value
  }

  return [Provider, useValue] as const
}
