import { createContext, type PropsWithChildren, type ReactNode, useContext, useMemo } from 'react'

/** Wraps an element in all page contexts that surround the caller. */
export const PageContexts = createContext((piece: ReactNode) => piece)

/**
 * Creates a context for the components of a page, and returns its provider and its hook. Ordinary contexts don't reach
 * sheets, which are rendered in the `OverlayHost`; these do.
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
