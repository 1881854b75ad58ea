import { en } from './en'
import { pl } from './pl'
import { ru } from './ru'

export const catalogues = { pl, en, ru }

/** The language of the texts on screen. */
export type AppLocale = keyof typeof catalogues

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
export type TextKey = PathsToTexts<typeof pl> | PathsToTexts<typeof en> | PathsToTexts<typeof ru>

/** The dotted key of a group of texts, like `report.reasons`. */
export type TextGroup = PathsToGroups<typeof pl> | PathsToGroups<typeof en> | PathsToGroups<typeof ru>
