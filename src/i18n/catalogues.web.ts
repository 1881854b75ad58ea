import { type en } from './en'
import { type pl } from './pl'
import { first } from './pl/first'
import { type ru } from './ru'

type Catalogues = { pl: typeof pl; en: typeof en; ru: typeof ru }

/** A visitor sees one language, and at first one screen: the others join when they are asked for. */
export const catalogues = { pl: first } as unknown as Catalogues

let later: Promise<void> | undefined

/** The texts of all pages. Whatever is loaded when it opens waits for them; a failed load is tried again. */
export const loadLaterTexts = (): Promise<void> =>
  (later ??= import('./pl').then(
    ({ pl }) => void (catalogues.pl = pl),
    error => {
      later = undefined
      throw error
    },
  ))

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
