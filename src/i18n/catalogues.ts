import * as en from './en'
import * as pl from './pl'
import * as ru from './ru'

export const catalogues = { pl, en, ru }

/** Phones have all texts in their bundle, so there is nothing to load. */
export const loadLaterTexts = async () => {}

export const loadCatalogue = (_locale: keyof typeof catalogues): Promise<void> | undefined => undefined
