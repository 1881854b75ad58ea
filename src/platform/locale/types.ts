export type DeviceLocale = {
  /** Such as "pl-PL". */
  languageTag: string
  languageCode: string | null
  regionCode: string | null
}

/** The user's preferred locales, in order. May be empty. */
export type GetLocales = () => DeviceLocale[]

/** Sets the language of the page, by which screen readers in browsers choose their voice. */
export type SetDocumentLanguage = (language: string) => void
