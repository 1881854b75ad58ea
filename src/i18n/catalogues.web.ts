import type * as en from './en'
import type * as pl from './pl'
import { first } from './pl/first'
import type * as ru from './ru'

type Catalogues = { pl: typeof pl; en: typeof en; ru: typeof ru }

/** Starts with the Polish texts of the first screen. All others are added once they have loaded. */
export const catalogues = { pl: first } as unknown as Catalogues

let later: Promise<void> | undefined

/** Loads the Polish texts of all pages. Pages wait for it before they open. Can be called again after a failure. */
export const loadLaterTexts = (): Promise<void> =>
  (later ??= import('./pl').then(
    pl => void (catalogues.pl = pl),
    error => {
      later = undefined
      throw error
    },
  ))

const others = {
  en: async () => ({ en: await import('./en') }),
  // English is the fallback for missing Russian texts.
  ru: async () => ({ ru: await import('./ru'), ...(await others.en()) }),
}

/** Undefined if the texts have loaded already. */
export function loadCatalogue(locale: keyof Catalogues): Promise<void> | undefined {
  if (locale === 'pl' || catalogues[locale]) return undefined
  return others[locale]().then(loaded => void Object.assign(catalogues, loaded))
}
