/*
 * Chooses the second line of the splash from a slot number kept in storage. Reading does not
 * advance the slot; that happens in saveNextSlot, which the splash calls at its end.
 */
import { storage } from '@/platform/storage'

export const HEADLINE = 'TWÓJ OSOBISTY RADAR'

/** Each start of the app shows the next one. */
const taglines = [
  'Odkrywaj nieruchomości zanim zrobią to inni.',
  'Widzisz więcej. Decydujesz szybciej.',
  'Pierwszy widzisz. Pierwszy działasz.',
] as const

export type Tagline = { line2: string; slotIndex: number }

const SLOT_KEY = '@Brontavi_splash_tagline_slot'

export async function readTagline(): Promise<Tagline> {
  const saved = Number.parseInt((await storage.get(SLOT_KEY)) ?? '', 10)
  // The second remainder handles negative numbers: -1 gives -1, then 2, and stays 2. NaN, from
  // text without a number, falls back to 0.
  const slotIndex = (((saved % 3) + 3) % 3 || 0) as 0 | 1 | 2
  return { line2: taglines[slotIndex], slotIndex }
}

export const saveNextSlot = (slotIndex: number) => storage.set(SLOT_KEY, String((slotIndex + 1) % taglines.length))
