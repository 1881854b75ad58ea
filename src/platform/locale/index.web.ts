import { type GetLocales, type SetDocumentLanguage } from './types'

export type * from './types'

// `expo-localization` also reads number formats, which would delay the first screen.
export const getLocales: GetLocales = () =>
  navigator.languages.map(languageTag => {
    const [languageCode = null, ...parts] = languageTag.split('-')
    return { languageTag, languageCode, regionCode: parts.find(part => /^[A-Z]{2}$/.test(part)) ?? null }
  })

export const setDocumentLanguage: SetDocumentLanguage = language => {
  document.documentElement.lang = language
}
