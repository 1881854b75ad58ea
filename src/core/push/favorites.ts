/*
 * Turns loosely typed favorites settings into the complete payload for the service. Values of the
 * wrong type count as missing and give way to defaults, so the input may be anything.
 */
import { asRecord } from '../read'

/** The user's notification settings for favorites. */
type FavoritesInput = Partial<FavoritesPayload>

export type DevicePreferences = { favorites: FavoritesInput }

export type FavoritesPayload = {
  enabled: boolean
  notifyPriceChange: boolean
  notifyDealProposals: boolean
  /** The older name of the field above. */
  notifyNegotiation: boolean
  notifyIncludeAmounts: boolean
  notifyStatusChange: boolean
  notifyNewSimilar: boolean
  /**
   * Left out when no usable id remains, never sent as an empty list.
   */
  ids?: number[]
}

/**
 * A stored `false` is found like `true`, so the `??` defaults below replace only missing flags.
 * The text "true" counts as missing.
 */
const firstFlag = (...values: unknown[]) => values.find(value => typeof value === 'boolean')

/** Adds defaults for missing fields, because the service needs all of them. */
export function buildFavoritesPayload(input?: unknown): FavoritesPayload {
  const favorites = asRecord(input)
  const givenIds = Array.isArray(favorites.ids) ? favorites.ids : []
  const ids = givenIds.map(Number).filter(id => Number.isFinite(id) && id > 0)
  // Either name can fill in for the other: with only `notifyNegotiation: false`, both fields
  // become false. If both are given, each keeps its own value.
  const notifyDealProposals = firstFlag(favorites.notifyDealProposals, favorites.notifyNegotiation) ?? true
  return {
    enabled: firstFlag(favorites.enabled) ?? givenIds.length > 0,
    notifyPriceChange: firstFlag(favorites.notifyPriceChange) ?? true,
    notifyDealProposals,
    notifyNegotiation: firstFlag(favorites.notifyNegotiation) ?? notifyDealProposals,
    notifyIncludeAmounts: firstFlag(favorites.notifyIncludeAmounts) ?? true,
    notifyStatusChange: firstFlag(favorites.notifyStatusChange) ?? true,
    notifyNewSimilar: firstFlag(favorites.notifyNewSimilar) ?? true,
    ...(ids.length > 0 && { ids }),
  }
}
