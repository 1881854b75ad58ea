import { loadCatalogue } from '@/i18n'
import { reportConnectivity } from '../connectivity'
import { getAppLocale, memberKey, setAppLocale, subscribeAppLocale, t } from '.'

jest.mock('@/i18n', () => ({
  loadCatalogue: jest.fn(),
  catalogues: {
    pl: {
      common: { ok: 'pl', back: 'pl', close: 'pl', error: 'Uzupełnij: {{fields}}.', super: '{{ fields }} {{a-b}}' },
    },
    en: { common: { ok: 'en', back: 'en', cancel: 'en', units: { char: 'one', default: 'other' } } },
    ru: { common: { ok: 'ru', delete: ['a', 'list'] } },
  },
}))

beforeEach(() => setAppLocale('pl'))

test.each([
  ['pl', 'pl pl pl en'],
  ['en', 'en en pl en'],
  ['ru', 'ru en pl en'],
] as const)('a text missing in %s falls back to another language', (locale, expected) => {
  setAppLocale(locale)
  expect([t('common.ok'), t('common.back'), t('common.close'), t('common.cancel')].join(' ')).toBe(expected)
})

test('returns the key if no language has a text for it', () => {
  setAppLocale('ru')
  const keys = ['common', 'common.units', 'common.delete', 'common..ok', 'common.ok.length', 'auth.{{name}}']
  expect(keys.map(key => t(key as 'common.ok', { name: 'x' }))).toEqual(keys)
})

test('fills in placeholders without interpreting their values', () => {
  expect(t('common.error')).toBe('Uzupełnij: {{fields}}.')
  expect(t('common.error', {})).toBe('Uzupełnij: .')
  expect(t('common.error', { fields: null })).toBe('Uzupełnij: .')
  expect(t('common.error', { fields: 0 })).toBe('Uzupełnij: 0.')
  expect(t('common.error', { fields: "$& $' {{fields}}" })).toBe("Uzupełnij: $& $' {{fields}}.")
  expect(t('common.super', { fields: 'x' })).toBe('{{ fields }} {{a-b}}')
})

test('adds no second full stop after a value that ends with one', () => {
  expect(t('common.error', { fields: 'od 2 pok.' })).toBe('Uzupełnij: od 2 pok.')
})

test("memberKey falls back to the group's default if no language has the member", () => {
  expect(memberKey('common.units', 'char')).toBe('common.units.char')
  expect(memberKey('common.units', 'constructor')).toBe('common.units.default')
  expect(memberKey('common', 'unknown')).toBeUndefined()
})

test('calls subscribers only when the language really changes', () => {
  const listener = jest.fn()
  const leave = subscribeAppLocale(listener)
  setAppLocale('pl')
  expect(listener).not.toHaveBeenCalled()
  setAppLocale('en')
  leave()
  setAppLocale('ru')
  expect(listener).toHaveBeenCalledTimes(1)
  expect(getAppLocale()).toBe('ru')
})

test('switches the language when back online, if its texts failed to load', async () => {
  jest.mocked(loadCatalogue).mockRejectedValueOnce(new Error('offline'))
  setAppLocale('en')
  await Promise.resolve()
  expect(getAppLocale()).toBe('pl')
  reportConnectivity(true)
  expect(getAppLocale()).toBe('en')
})
