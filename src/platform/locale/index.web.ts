import { type GetLocales, type SetDocumentLanguage } from './types'

export type * from './types'

// The package for phones also finds out how numbers are written, and the first screen would wait for that.
export const getLocales: GetLocales = () =>
  navigator.languages.map(languageTag => {
    const [languageCode = null, ...parts] = languageTag.split('-')
    return { languageTag, languageCode, regionCode: parts.find(part => /^[A-Z]{2}$/.test(part)) ?? null }
  })

export const setDocumentLanguage: SetDocumentLanguage = language => {
  document.documentElement.lang = language
}
