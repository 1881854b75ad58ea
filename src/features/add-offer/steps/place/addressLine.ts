import { namesPlace, placeBehindHouse, placeNamedIn, stripHouseNumber, withoutTown } from '@/domain/places'

import { type OfferDraft } from '../../draft/draft'
import { onNewDraft } from '../../draft/onNewDraft'
import { useOfferStore } from '../../draft/store'

// The draft's street line has no town, which stands beside it, and that of a hidden address no house number, so that none
// gets out. Both are kept here: for the search, for whoever only tries the switch, and for villages that nobody else knows.

const nothing = { typed: '', line: '' }
/** The last street line, as it was typed and without its town. */
let last = nothing
onNewDraft(() => (last = nothing))

const withoutNumber = (line: string) => stripHouseNumber(line) || line

/** The draft's place, with the house number that a hidden address has lost. */
export function readPlace(): OfferDraft {
  const { draft } = useOfferStore.getState()
  const line = draft.street.trim()
  const street = !draft.isExactLocation && line === withoutNumber(last.line) ? last.line : line
  return { ...draft, street, pinFor: draft.pinFor === line ? street : draft.pinFor }
}

/** Tidies the street line. The pin stands for that form of it as well. */
export function writePlace(patch: Partial<OfferDraft>) {
  const before = readPlace()
  const place = { ...before, ...patch }
  const line = withoutTown(place.street, place.city, place.district)
  const isSameStreet = namesPlace(before.street, withoutNumber(line))
  if (line !== last.line) last = { typed: isSameStreet ? before.street : place.street, line }
  const street = place.isExactLocation ? line : withoutNumber(line)
  useOfferStore.getState().updateDraft({ ...patch, street, pinFor: place.pinFor === place.street ? street : '' })
}

/** The village that the address names behind the house number; `orStreet`, its first word may be one, too. */
export function readVillage({ orStreet }: { orStreet: boolean }): string {
  const { street } = readPlace()
  const typed = street === last.line ? last.typed : street
  return orStreet || placeBehindHouse(typed) ? placeNamedIn(typed) : ''
}
