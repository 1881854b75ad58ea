import { type en } from './en'
import { pl } from './pl'
import { type ru } from './ru'

type Catalogues = { pl: typeof pl; en: typeof en; ru: typeof ru }

/** A visitor sees one language: the others join when they are asked for. */
export const catalogues = { pl } as Catalogues

const others = {
  en: async () => ({ en: (await import('./en')).en }),
  // Where a Russian text is missing, the English one is shown.
  ru: async () => ({ ru: (await import('./ru')).ru, ...(await others.en()) }),
}

/** Gives nothing when the texts are there. */
export function loadCatalogue(locale: keyof Catalogues): Promise<void> | undefined {
  if (locale === 'pl' || catalogues[locale]) return undefined
  return others[locale]().then(loaded => void Object.assign(catalogues, loaded))
}
