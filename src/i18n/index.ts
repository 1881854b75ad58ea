import { type catalogues } from './catalogues'

export { catalogues, loadCatalogue, loadLaterTexts } from './catalogues'

type Catalogues = typeof catalogues

/** The language of the texts on screen. */
export type AppLocale = keyof Catalogues

type PathsToTexts<Node> = {
  [Name in keyof Node & string]: Node[Name] extends string
    ? Name
    : Node[Name] extends readonly string[]
      ? never
      : `${Name}.${PathsToTexts<Node[Name]>}`
}[keyof Node & string]

type PathsToGroups<Node> = {
  [Name in keyof Node & string]: Node[Name] extends string | readonly string[]
    ? never
    : Name | `${Name}.${PathsToGroups<Node[Name]>}`
}[keyof Node & string]

/** The dotted key of a text that at least one language has, like `auth.login`. */
export type TextKey = { [Locale in AppLocale]: PathsToTexts<Catalogues[Locale]> }[AppLocale]

/** The dotted key of a group of texts, like `report.reasons`. */
export type TextGroup = { [Locale in AppLocale]: PathsToGroups<Catalogues[Locale]> }[AppLocale]
