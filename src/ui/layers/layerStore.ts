import { type ReactNode } from 'react'
import { create } from 'zustand'

import { beginInteraction } from '@/core/hooks'

import { LAYER_MOTION_MS } from './layerMotion'

export type LayerEntry = {
  id: string
  content: ReactNode
  /** Called on the back action and the Escape key. */
  onBack: () => void
  /** False while the layer closes, and while its page is hidden. */
  isOpen: boolean
  /** Whether the layer has to be above the pages that iOS presents as modals. */
  isAboveModals: boolean
  /** Leaves the page's keyboard open, because the content is above it. */
  keepsKeyboard?: boolean
}

/** From bottom to top. */
export const useLayerStore = create<{ layers: readonly LayerEntry[] }>()(() => ({ layers: [] }))

const change = (update: (layers: readonly LayerEntry[]) => readonly LayerEntry[]) =>
  useLayerStore.setState(({ layers }) => ({ layers: update(layers) }))

const findLayer = (id: string) => useLayerStore.getState().layers.find(layer => layer.id === id)

/**
 * Adds a layer on top, or updates an existing one. A layer whose page is hidden is only added once the page returns.
 */
export function showLayer(layer: LayerEntry) {
  const shown = findLayer(layer.id)
  if (!shown && !layer.isOpen) return
  if (shown?.isOpen !== layer.isOpen) announceMotion()
  change(layers => (shown ? layers.map(other => (other === shown ? layer : other)) : [...layers, layer]))
}

/** Closes the layer. Its content stays until the animation has ended. */
export function hideLayer(id: string) {
  const shown = findLayer(id)
  if (!shown) return
  const leaving = { ...shown, isOpen: false }
  showLayer(leaving)
  // A layer that was reopened meanwhile has a new entry, and stays.
  setTimeout(() => change(layers => layers.filter(layer => layer !== leaving)), LAYER_MOTION_MS)
}

export const dropLayers = () => change(() => [])

const announceMotion = () => setTimeout(beginInteraction(), LAYER_MOTION_MS)
