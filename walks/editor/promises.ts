/** What an owner is told of a listing: whether a photo is in it, what the title says. */
export type Facts = ReadonlyMap<string, unknown>

/** What a save writes: the price stands in the description, too. */
const written = (facts: Facts) => [...facts.keys(), ...(facts.has('price') ? ['words'] : [])]

type Save = { facts: Facts; besides: Set<string> }

/**
 * Keeps what owners were told is saved. What a save that failed has tried may be so, or not, until another one has ended
 * well. The same goes for what two devices save at once.
 */
export function keepPromises() {
  const told = new Map<string, unknown>()
  const running = new Set<Save>()
  return {
    told,
    isQuiet: () => running.size === 0,
    begin(facts: Facts): Save {
      const save = { facts, besides: new Set<string>() }
      for (const other of running) {
        for (const name of written(facts)) other.besides.add(name)
        for (const name of written(other.facts)) save.besides.add(name)
      }
      running.add(save)
      return save
    },
    end(save: Save, isSaved: boolean) {
      running.delete(save)
      for (const [name, value] of save.facts) {
        if (isSaved && !save.besides.has(name)) told.set(name, value)
        else told.delete(name)
      }
    },
  }
}

export type Promises = ReturnType<typeof keepPromises>
