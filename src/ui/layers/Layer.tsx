import { NavigationContext, NavigationRouteContext } from '@react-navigation/native'
import { createContext, type ReactNode, useContext, useId, useLayoutEffect } from 'react'

import { useScreenFocus } from '@/core/hooks'
import { FixedLocale } from '@/core/i18n'

import { ThemeContext, useTheme } from '../theme/ThemeProvider'
import { hideLayer, type LayerEntry, showLayer } from './layerStore'
import { PageContexts } from './pageContext'

/**
 * Whether layers have to be above the pages that iOS presents as modals: true on such a page, and outside of any page.
 * Other layers stay below system screens, such as the photo picker and the share sheet.
 */
export const IsAboveModals = createContext(true)

export type LayerProps = {
  isOpen: boolean
  /** Called on the back action and the Escape key. */
  onBack: () => void
  keepsKeyboard?: LayerEntry['keepsKeyboard']
  children: ReactNode
}

/**
 * Renders its children above the whole app, in the `OverlayHost`. A layer belongs to the page around it: while another
 * page is open, the layer is hidden and keeps its state. While it closes, the last children stay. Of the caller's
 * contexts, the page, the theme, a fixed language and those of `createPageContext` reach them.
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
  // A layout effect, because a controlled text field in the layer would lose its caret otherwise.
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

/** False while the surrounding layer closes, and while its page is hidden. */
export const useLayerIsOpen = () => useContext(LayerIsOpen)

/** Whether no layer lies over the component. */
export const IsTopLayer = createContext(true)

/** Whether the component is on the current page, with no layer above it. */
export function useIsInteractive() {
  const isPageOpen = useScreenFocus()
  return useContext(IsTopLayer) && isPageOpen
}
