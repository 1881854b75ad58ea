import { type ReactNode } from 'react'
import { create } from 'zustand'

import { beginInteraction } from '@/core/hooks'

import { LAYER_MOTION_MS } from './layerMotion'

export type LayerEntry = {
  id: string
  content: ReactNode
  /** The user wants out: the back action or the Escape key. */
  onBack: () => void
  /** False while it leaves, and while its page is away. */
  isOpen: boolean
  /** It has to be above the pages that iOS presents as modals. */
  isAboveModals: boolean
  /** It leaves the page's keyboard open: what is in it stands above. */
  keepsKeyboard?: boolean
}

/** From the lowest to the uppermost. */
export const useLayerStore = create<{ layers: readonly LayerEntry[] }>()(() => ({ layers: [] }))

const change = (update: (layers: readonly LayerEntry[]) => readonly LayerEntry[]) =>
  useLayerStore.setState(({ layers }) => ({ layers: update(layers) }))

const findLayer = (id: string) => useLayerStore.getState().layers.find(layer => layer.id === id)

/** Puts a layer above the others, or renews one that is there. One that has never been open yet waits for its page. */
export function showLayer(layer: LayerEntry) {
  const shown = findLayer(layer.id)
  if (!shown && !layer.isOpen) return
  if (shown?.isOpen !== layer.isOpen) announceMotion()
  change(layers => (shown ? layers.map(other => (other === shown ? layer : other)) : [...layers, layer]))
}

/** Lets the layer leave with the content that it has. */
export function hideLayer(id: string) {
  const shown = findLayer(id)
  if (!shown) return
  const leaving = { ...shown, isOpen: false }
  showLayer(leaving)
  // One that was renewed meanwhile stays.
  setTimeout(() => change(layers => layers.filter(layer => layer !== leaving)), LAYER_MOTION_MS)
}

export const dropLayers = () => change(() => [])

const announceMotion = () => setTimeout(beginInteraction(), LAYER_MOTION_MS)
