import { create } from 'zustand'

import { asRecord } from '@/core/read'
import { parseJson, parsePositiveInt } from '@/core/values'
import { type DealPhase } from '@/domain/deals'
import { storage } from '@/platform/storage'

type DealListSettings = {
  /** Last pinned first. */
  pinnedIds: readonly number[]
  /** By `stackKey`, last pinned first. */
  pinnedStacks: Readonly<Record<DealPhase, readonly string[]>>
  folded: Readonly<Record<DealPhase, boolean>>
}

type DealListSettingsState = DealListSettings & {
  /** Whether the stored settings have been read. */
  hydrated: boolean
  hydrate: () => Promise<void>
  toggleDealPin: (dealId: number) => Promise<void>
  toggleStackPin: (phase: DealPhase, stackKey: string) => Promise<void>
  togglePhaseSection: (phase: DealPhase) => Promise<void>
}

const KEYS: Record<keyof DealListSettings, string> = {
  pinnedIds: '@Brontavi_dealroom_pins',
  pinnedStacks: '@Brontavi_dealroom_stack_pins',
  folded: '@Brontavi_dealroom_collapsed_sections',
}

/** The user's arrangement of the deals. Stored on this device only, and shared by all lists of deals. */
export const useDealListSettings = create<DealListSettingsState>()((set, get) => {
  async function change<Name extends keyof DealListSettings>(
    name: Name,
    edit: (value: DealListSettings[Name]) => DealListSettings[Name],
  ) {
    // Otherwise the stored settings would arrive later and overwrite the change.
    if (!get().hydrated) await get().hydrate()
    set({ [name]: edit(get()[name]) })
    await storage.set(KEYS[name], JSON.stringify(get()[name]))
  }
  return {
    ...readSettings([]),
    hydrated: false,
    hydrate: async () => {
      if (get().hydrated) return
      const saved = await storage.getMany([KEYS.pinnedIds, KEYS.pinnedStacks, KEYS.folded])
      if (!get().hydrated) set({ ...readSettings(saved.map(parseJson)), hydrated: true })
    },
    toggleDealPin: dealId => change('pinnedIds', ids => toggle(ids, dealId)),
    toggleStackPin: (phase, stackKey) =>
      change('pinnedStacks', stacks => ({ ...stacks, [phase]: toggle(stacks[phase], stackKey) })),
    togglePhaseSection: phase => change('folded', folded => ({ ...folded, [phase]: !folded[phase] })),
  }
})

const toggle = <Item>(list: readonly Item[], item: Item): readonly Item[] =>
  list.includes(item) ? list.filter(other => other !== item) : [item, ...list]

function readSettings([pins, stackPins, folds]: readonly unknown[]): DealListSettings {
  const [stacks, folded] = [asRecord(stackPins), asRecord(folds)]
  return {
    pinnedIds: listOf(pins).flatMap(id => parsePositiveInt(id) ?? []),
    pinnedStacks: {
      started: listOf(stacks.started).map(String),
      active: listOf(stacks.active).map(String),
      finalized: listOf(stacks.finalized).map(String),
    },
    folded: { started: Boolean(folded.started), active: Boolean(folded.active), finalized: Boolean(folded.finalized) },
  }
}

// A function declaration, because the store above calls it while the module loads.
function listOf(value: unknown): unknown[] {
  return Array.isArray(value) ? value : []
}
