export type DeviceLocale = {
  /** Such as "pl-PL". */
  languageTag: string
  languageCode: string | null
  regionCode: string | null
}

/** The user's preferred locales, the first one first. May be empty. */
export type GetLocales = () => DeviceLocale[]

/** Says in which language the app is now: a browser's screen reader chooses its voice by it. */
export type SetDocumentLanguage = (language: string) => void
