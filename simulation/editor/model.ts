/** What an owner is told of a listing: whether a photo is in it, what the title says. */
export type Facts = ReadonlyMap<string, unknown>

/** What a save writes: the price stands in the description, too, and the address also in the title. */
const written = (facts: Facts) => [
  ...facts.keys(),
  ...(facts.has('price') ? ['words'] : []),
  ...(facts.has('isExactLocation') ? ['title', 'words'] : []),
]

const isPhoto = (name: string) => name.includes('.')

type Save = { device: object; facts: Facts; besides: Set<string>; isOver: boolean }

/**
 * Keeps what owners were told is saved. What a save that failed has tried may be so, or not, until another one has ended
 * well. The same goes for what two devices save at once.
 */
export function createModel() {
  const told = new Map<string, unknown>()
  /** Those that run, and those that failed and weren't followed by another that ended well. */
  const saves = new Set<Save>()
  /** Photos that one device has taken out while the other was sending them: they may be gone for good, or sent again. */
  const contested = new Set<string>()
  return {
    told,
    isQuiet: () => [...saves].every(({ isOver }) => isOver),
    begin(device: object, facts: Facts): Save {
      const save = { device, facts, besides: new Set<string>(), isOver: false }
      for (const other of saves) {
        if (other.device === device) continue
        for (const [name, value] of facts) {
          if (isPhoto(name) && (other.facts.get(name) ?? value) !== value) contested.add(name)
        }
        if (other.isOver) continue
        for (const name of written(facts)) other.besides.add(name)
        for (const name of written(other.facts)) save.besides.add(name)
      }
      saves.add(save)
      return save
    },
    end(save: Save, isSaved: boolean) {
      save.isOver = true
      for (const [name, value] of save.facts) {
        if (isSaved && !save.besides.has(name) && !contested.has(name)) told.set(name, value)
        else told.delete(name)
      }
      if (!isSaved) return
      for (const other of saves) if (other.device === save.device) saves.delete(other)
    },
  }
}

export type Model = ReturnType<typeof createModel>
