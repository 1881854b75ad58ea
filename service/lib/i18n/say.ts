import { type FastifyRequest } from 'fastify'

import { sentences } from './translations'
import { words } from './words'

declare module 'fastify' {
  interface FastifyContextConfig {
    /** The administrators' console is Polish in every language. */
    isPolish?: boolean
  }
}

const LANGUAGES = ['pl', 'en', 'ru'] as const
export type Language = (typeof LANGUAGES)[number]

const translations = { ...sentences, ...words }

type Filled<Text extends string> = Text extends `${infer Start}{}${infer End}`
  ? `${Start}${string}${Filled<End>}`
  : Text

/** What people read, as it is in Polish. Without its translations in the tables beside this file it doesn't compile. */
export type Wording = Filled<keyof typeof translations>

/** Puts what a person will read into that person's language. */
export type Say = (text: Wording) => string

/** For what only administrators read. */
export const untranslated = (text: string) => text as Wording

/** The first language of the caller that we speak. */
export function languageOf({ headers, routeOptions }: FastifyRequest): Language {
  const wanted = /\b(pl|en|ru)\b/.exec(headers['accept-language'] ?? '')?.[1] as Language | undefined
  return (!routeOptions.config?.isPolish && wanted) || 'pl'
}

/** Whoever refuses just writes a sentence: what was filled in is found again by the words around it. */
const patterns = Object.entries(translations).map(([text, [en, ru]]) => {
  const parts = text.split('{}').map(part => part.replace(/[.*+?^${}()|[\]\\]/g, '\\$&'))
  return { pattern: new RegExp(`^${parts.join('(.+)')}$`, 's'), en, ru }
})

/** For words that apps send back: what they keep may be in the language that was chosen before. */
export const inEveryLanguage = (text: Wording) => LANGUAGES.map(language => say(text, language))

export function say(text: Wording, language: Language): string {
  if (language === 'pl') return text
  for (const { pattern, ...translation } of patterns) {
    const found = pattern.exec(text)
    let gap = 0
    if (found) return translation[language].replaceAll('{}', () => found[++gap]!)
  }
  return text
}
