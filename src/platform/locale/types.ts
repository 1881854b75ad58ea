export type DeviceLocale = {
  /** Such as "pl-PL". */
  languageTag: string
  languageCode: string | null
  regionCode: string | null
}

/** The user's preferred locales, the first one first. May be empty. */
export type GetLocales = () => DeviceLocale[]
