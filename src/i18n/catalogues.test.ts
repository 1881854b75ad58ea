import { type AppLocale, catalogues } from '.'

type Entry = string | string[]

const isText = (node: unknown): node is Entry => typeof node === 'string' || Array.isArray(node)

/** Every text by its dotted key; a list of texts is one entry. */
const entriesOf = (node: object, path = ''): [string, Entry][] =>
  Object.entries(node).flatMap(([name, value]) =>
    isText(value) ? [[path + name, value]] : entriesOf(value, `${path}${name}.`),
  )

const texts: Record<AppLocale, Map<string, Entry>> = {
  pl: new Map(entriesOf(catalogues.pl)),
  en: new Map(entriesOf(catalogues.en)),
  ru: new Map(entriesOf(catalogues.ru)),
}
const locales: AppLocale[] = ['pl', 'en', 'ru']
const keys = [...texts.pl.keys()]

/** A product name: all languages use the Polish entry. */
const polishOnly = ['offer.detail.legalVerified.sublabel']

// The sentences of generated listing descriptions exist in Polish and English only.
// The keys excluded here are in the same group, but in every language.
const isDescriptionPart = (key: string) => /^addOffer\.step5\.ai\.(?!(generat|gpt|descriptionPlaceholder))/.test(key)

test('every language has the same keys, but for the known gaps', () => {
  const missing = (locale: AppLocale) => keys.filter(key => !texts[locale].has(key)).sort()
  const added = (locale: AppLocale) => [...texts[locale].keys()].filter(key => !texts.pl.has(key))

  expect(missing('en')).toEqual(polishOnly)
  expect(missing('ru')).toEqual([...polishOnly, ...keys.filter(isDescriptionPart)].sort())
  expect([...added('en'), ...added('ru')]).toEqual([])
})

test('a text has the same placeholders in every language', () => {
  const placeholders = (entry: Entry | undefined) => [...new Set(String(entry).match(/\{+[^{}]*\}+/g))].sort()
  // Only the Polish label names the currency.
  const differing = ['addOffer.step4.commission.amountLabelFromPrice']

  const wrong = keys.filter(key =>
    locales.some(
      locale =>
        texts[locale].has(key) &&
        placeholders(texts[locale].get(key)).join() !== placeholders(texts.pl.get(key)).join(),
    ),
  )
  expect(wrong).toEqual(differing)
  expect(keys.flatMap(key => placeholders(texts.pl.get(key))).filter(name => !/^\{\{\w+\}\}$/.test(name))).toEqual([])
})

test('no plural form or country variant of a text is missing', () => {
  const partners = { Few: 'Many', Many: 'One', Pl: 'Intl', Intl: 'Pl' }
  const lacking = Object.entries(partners).flatMap(([ending, partner]) =>
    keys
      .filter(key => key.endsWith(ending))
      .map(key => key.slice(0, -ending.length) + partner)
      .filter(key => !texts.pl.has(key)),
  )
  // `common.units` has no singular of "characters".
  expect(lacking).toEqual(['common.units.charsMany'])
})

test('no text is empty', () => {
  const isEmpty = (entry: Entry) => entry.length === 0 || [entry].flat().some(text => text.trim() === '')
  const empty = locales.flatMap(locale => [...texts[locale]].filter(([, entry]) => isEmpty(entry)).map(([key]) => key))
  expect(empty).toEqual([])
})
