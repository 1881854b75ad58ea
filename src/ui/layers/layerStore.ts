import { type ReactNode } from 'react'
import { create } from 'zustand'

import { beginInteraction } from '@/core/hooks'

import { LAYER_MOTION_MS } from './layerMotion'

export type LayerEntry = {
  id: string
  content: ReactNode
  /** The user wants out: the back action or the Escape key. */
  onBack: () => void
  /** False while it leaves. */
  isOpen: boolean
}

/** From the lowest to the uppermost. */
export const useLayerStore = create<{ layers: readonly LayerEntry[] }>()(() => ({ layers: [] }))

const change = (update: (layers: readonly LayerEntry[]) => readonly LayerEntry[]) =>
  useLayerStore.setState(({ layers }) => ({ layers: update(layers) }))

/** Opens a layer above the others, or renews the content of one that is there. */
export function showLayer(layer: Omit<LayerEntry, 'isOpen'>) {
  const shown = useLayerStore.getState().layers.find(({ id }) => id === layer.id)
  const entry = { ...layer, isOpen: true }
  if (!shown?.isOpen) announceMotion()
  change(layers => (shown ? layers.map(other => (other === shown ? entry : other)) : [...layers, entry]))
}

/** Lets the layer leave with the content that it has. */
export function hideLayer(id: string) {
  if (!useLayerStore.getState().layers.some(layer => layer.id === id)) return
  change(layers => layers.map(layer => (layer.id === id ? { ...layer, isOpen: false } : layer)))
  announceMotion()
  setTimeout(() => change(layers => layers.filter(layer => layer.id !== id || layer.isOpen)), LAYER_MOTION_MS)
}

export const dropLayers = () => change(() => [])

const announceMotion = () => setTimeout(beginInteraction(), LAYER_MOTION_MS)
