import { type AppLocale, catalogues, loadCatalogue, type TextGroup, type TextKey } from '@/i18n'
import { reportConnectivity, runWhenOnline } from '../connectivity'
import { isRecord } from '../read'

export type TextParams = Record<string, string | number | boolean | null | undefined>
export type Translate = (key: TextKey, params?: TextParams) => string

const searchOrder: Record<AppLocale, AppLocale[]> = {
  pl: ['pl', 'en'],
  en: ['en', 'pl'],
  ru: ['ru', 'en', 'pl'],
}

let current: AppLocale = 'pl'
let wanted: AppLocale = current
const listeners = new Set<() => void>()

export const getAppLocale = () => current

/** Switches the language as soon as its texts have loaded. Doesn't change the stored preference. */
export function setAppLocale(locale: AppLocale) {
  wanted = locale
  const loading = loadCatalogue(locale)
  if (!loading) return show(locale)
  // Without a connection, the language on screen stays until there is one.
  loading.then(
    () => wanted === locale && show(locale),
    () => {
      // Without a reported outage, `runWhenOnline` would do nothing.
      reportConnectivity(false)
      runWhenOnline(() => wanted === locale && setAppLocale(locale))
    },
  )
}

function show(locale: AppLocale) {
  if (locale === current) return
  current = locale
  for (const listener of [...listeners]) listener()
}

export function subscribeAppLocale(listener: () => void) {
  listeners.add(listener)
  return () => {
    listeners.delete(listener)
  }
}

/** Falls back to the other languages, then to the key itself. */
export const t: Translate = (key, params) => translate(current, key, params)

export function translate(locale: AppLocale, key: TextKey, params?: TextParams): string {
  const text = findText(key, locale)
  if (text === undefined) return key
  return params ? fillText(text, params) : text
}

type GroupWithDefault = TextKey extends infer Key ? (Key extends `${infer Group}.default` ? Group : never) : never

/**
 * Returns the key of a group's member whose name is only known at run time. If no language has that member, returns the
 * group's `default`, if there is one.
 */
export function memberKey(group: GroupWithDefault, member: string): TextKey
export function memberKey(group: TextGroup, member: string): TextKey | undefined
export function memberKey(group: TextGroup, member: string) {
  return [`${group}.${member}`, `${group}.default`].find(key => findText(key) !== undefined)
}

function findText(key: string, language = current) {
  const path = key.split('.')
  for (const locale of searchOrder[language]) {
    const text = textAt(catalogues[locale], path)
    if (text !== undefined) return text
  }
}

function textAt(catalogue: unknown, path: string[]) {
  let node = catalogue
  for (const name of path) {
    if (!isRecord(node)) return undefined
    node = node[name]
  }
  return typeof node === 'string' ? node : undefined
}

/** Fills in the values. One that ends with a full stop, such as "2 pok.", also ends the sentence. */
export const fillText = (text: string, params: TextParams) =>
  // A function inserts them: in a plain replacement string, `$&` typed by a user would be interpreted.
  text.replace(/\{\{(\w+)\}\}(\.(?=\s|$))?/g, (_, name: string, stop = '') => {
    const value = String(params[name] ?? '')
    return value.endsWith('.') ? value : value + stop
  })
