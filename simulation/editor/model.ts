/** Values of a listing by field. A photo's key is its file name, and its value is whether the listing has it. */
export type Facts = ReadonlyMap<string, unknown>

/** Names of all fields that a save writes. The description contains price and address. */
const written = (facts: Facts) => [
  ...facts.keys(),
  ...(facts.has('price') || facts.has('isExactLocation') ? ['words'] : []),
]

const isPhoto = (name: string) => name.includes('.')

type Save = { device: object; facts: Facts; besides: Set<string>; isOver: boolean }

/**
 * Remembers what owners were told is saved. A failed save may have been stored or not, until a later one succeeds, so
 * the model expects nothing of its fields. The same goes for fields that two devices save at once.
 */
export function createModel() {
  const told = new Map<string, unknown>()
  /** Saves that are running, or failed and weren't followed by a successful one. */
  const saves = new Set<Save>()
  /** Photos that one device removed while the other was uploading them: either result is right. */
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
