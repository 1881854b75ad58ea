import { NavigationContext, NavigationRouteContext } from '@react-navigation/native'
import { createContext, type ReactNode, useContext, useId, useLayoutEffect } from 'react'

import { useScreenFocus } from '@/core/hooks'
import { FixedLocale } from '@/core/i18n'

import { ThemeContext, useTheme } from '../theme/ThemeProvider'
import { hideLayer, type LayerEntry, showLayer } from './layerStore'
import { PageContexts } from './pageContext'

/**
 * Whether a layer has to be above the pages that iOS presents as modals: on such a page, and outside of any. The others
 * stay below, and so do they below what the system shows itself, such as its photos or its share sheet.
 */
export const IsAboveModals = createContext(true)

export type LayerProps = {
  isOpen: boolean
  /** The user wants out: the back action or the Escape key. */
  onBack: () => void
  keepsKeyboard?: LayerEntry['keepsKeyboard']
  children: ReactNode
}

/**
 * Draws its children above the whole app, in the `OverlayHost`. It belongs to the page around it: it steps aside while
 * another page is open, and comes back with it as it was. While it leaves, the children stay as they were when it was
 * open. Of the caller's contexts, the page, the theme, a fixed language and those of `createPageContext` reach them.
 */
export function Layer({ isOpen, onBack, keepsKeyboard, children }: LayerProps) {
  const id = useId()
  const theme = useTheme()
  const locale = useContext(FixedLocale)
  const navigation = useContext(NavigationContext)
  const route = useContext(NavigationRouteContext)
  const isPageOpen = useScreenFocus()
  const isAboveModals = useContext(IsAboveModals)
  const putIntoPage = useContext(PageContexts)
  // Before the browser paints, or a controlled text field in the layer would lose its caret.
  useLayoutEffect(() => {
    if (!isOpen) return
    const content = (
      <NavigationContext value={navigation}>
        <NavigationRouteContext value={route}>
          <IsAboveModals value={isAboveModals}>
            <ThemeContext value={theme}>
              <FixedLocale value={locale}>
                <PageContexts value={putIntoPage}>{putIntoPage(children)}</PageContexts>
              </FixedLocale>
            </ThemeContext>
          </IsAboveModals>
        </NavigationRouteContext>
      </NavigationContext>
    )
    showLayer({ id, onBack, keepsKeyboard, isOpen: isPageOpen, isAboveModals, content })
  }, [
    isOpen,
    isPageOpen,
    isAboveModals,
    keepsKeyboard,
    id,
    onBack,
    theme,
    locale,
    navigation,
    route,
    putIntoPage,
    children,
  ])
  useLayoutEffect(() => (isOpen ? () => hideLayer(id) : undefined), [isOpen, id])
  return null
}

export const LayerIsOpen = createContext(true)

/** Whether the layer around the component is there to be used; false while it leaves or has stepped aside. */
export const useLayerIsOpen = () => useContext(LayerIsOpen)

/** Whether no layer lies over the component. */
export const IsTopLayer = createContext(true)

/** Whether the component is on the page or layer that the user has before them. */
export function useIsInteractive() {
  const isPageOpen = useScreenFocus()
  return useContext(IsTopLayer) && isPageOpen
}
