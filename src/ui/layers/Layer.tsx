import { createContext, type ReactNode, useContext, useId, useLayoutEffect } from 'react'

import { ThemeContext, useTheme } from '../theme/ThemeProvider'
import { hideLayer, showLayer } from './layerStore'

export type LayerProps = {
  isOpen: boolean
  /** The user wants out: the back action or the Escape key. */
  onBack: () => void
  children: ReactNode
}

/**
 * Draws its children above the whole app, in the `OverlayHost`. While it leaves, they stay as they were when it was
 * open. Contexts of the caller don't reach them, apart from the theme.
 */
export function Layer({ isOpen, onBack, children }: LayerProps) {
  const id = useId()
  const theme = useTheme()
  // Before the browser paints, or a controlled text field in the layer would lose its caret.
  useLayoutEffect(() => {
    if (isOpen) showLayer({ id, onBack, content: <ThemeContext value={theme}>{children}</ThemeContext> })
  }, [isOpen, id, onBack, theme, children])
  useLayoutEffect(() => (isOpen ? () => hideLayer(id) : undefined), [isOpen, id])
  return null
}

export const LayerIsOpen = createContext(true)

/** Whether the layer around the component is there to stay; false while it leaves. */
export const useLayerIsOpen = () => useContext(LayerIsOpen)
