import { type FastifyRequest } from 'fastify'

import { sentences } from './translations'
import { words } from './words'

declare module 'fastify' {
  interface FastifyContextConfig {
    /** The administration console is in Polish only. */
    isPolish?: boolean
  }
}

const LANGUAGES = ['pl', 'en', 'ru'] as const
export type Language = (typeof LANGUAGES)[number]

const translations = { ...sentences, ...words }

type Filled<Text extends string> = Text extends `${infer Start}{}${infer End}`
  ? `${Start}${string}${Filled<End>}`
  : Text

/** A Polish text that has translations in `translations.ts` or `words.ts`. Without them it doesn't compile. */
export type Wording = Filled<keyof typeof translations>

/** Translates into the reader's language. */
export type Say = (text: Wording) => string

/** For texts that only administrators read. */
export const untranslated = (text: string) => text as Wording

/** The caller's preferred language that is supported. */
export function languageOf({ headers, routeOptions }: FastifyRequest): Language {
  const wanted = /\b(pl|en|ru)\b/.exec(headers['accept-language'] ?? '')?.[1] as Language | undefined
  return (!routeOptions.config?.isPolish && wanted) || 'pl'
}

/** Texts are written with their values filled in, so their `{}` template is found by pattern. */
const patterns = Object.entries(translations).map(([text, [en, ru]]) => {
  const parts = text.split('{}').map(part => part.replace(/[.*+?^${}()|[\]\\]/g, '\\$&'))
  return { pattern: new RegExp(`^${parts.join('(.+)')}$`, 's'), en, ru }
})

/** For words that apps send back, perhaps in a language chosen earlier. */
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
