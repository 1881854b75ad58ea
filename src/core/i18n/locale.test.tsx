import { act, render, screen } from '@testing-library/react-native'
import { useMemo } from 'react'
import { Text } from 'react-native'
import { fakeAppState } from '@/platform/appState/fake'
import { type DeviceLocale, fakeLocale } from '@/platform/locale/fake'
import { fakeStorage } from '@/platform/storage/fake'
import { getAppLocale, I18nProvider, resolveAppLocale, setAppLocale, useAppLocaleStore, useI18n } from '.'

const STORAGE_KEY = '@brontavi_app_locale_v1'

const deviceSpeaks = (...tags: string[]) => {
  fakeLocale.locales = tags.map((languageTag): DeviceLocale => ({
    languageTag,
    languageCode: null,
    regionCode: null,
  }))
}

function Screen() {
  const { locale, t } = useI18n()
  const title = useMemo(() => t('tabs.messages'), [t])
  return <Text>{`${locale}: ${title}`}</Text>
}

const startApp = async () => {
  render(
    <I18nProvider>
      <Screen />
    </I18nProvider>,
  )
  await act(async () => {})
}

beforeEach(() => {
  useAppLocaleStore.setState(useAppLocaleStore.getInitialState())
  setAppLocale('pl')
})

test.each([
  [['ru-BY'], 'ru'],
  [['uk-UA', 'pl-PL'], 'en'],
  [['PL'], 'pl'],
] as const)('a device that prefers %p gets %s', (tags, expected) => {
  deviceSpeaks(...tags)
  expect(resolveAppLocale()).toBe(expected)
})

test('a device without preferred languages gets that of its date format, else Polish', () => {
  deviceSpeaks()
  const format = jest.spyOn(Intl, 'DateTimeFormat')
  format.mockReturnValueOnce({ resolvedOptions: () => ({ locale: 'ru-RU' }) } as Intl.DateTimeFormat)
  expect(resolveAppLocale()).toBe('ru')
  format.mockImplementationOnce(() => {
    throw new Error('no formats')
  })
  expect(resolveAppLocale()).toBe('pl')
  format.mockRestore()
})

test.each([
  ['en', 'en: Messages'],
  ['system', 'ru: Сообщения'],
  ['PL', 'ru: Сообщения'],
  [undefined, 'ru: Сообщения'],
])('the app starts with the stored choice %p, else in the language of the device', async (stored, shown) => {
  deviceSpeaks('ru-RU')
  fakeStorage.values[STORAGE_KEY] = stored
  await startApp()
  expect(screen.getByText(shown)).toBeTruthy()
  expect(fakeStorage.values[STORAGE_KEY]).toBe(stored)
})

test('a choice switches the open screens at once and is stored', async () => {
  await startApp()
  act(() => void useAppLocaleStore.getState().setPreference('en'))
  expect(screen.getByText('en: Messages')).toBeTruthy()
  expect(fakeStorage.values[STORAGE_KEY]).toBe('en')
  expect(fakeLocale.toldLanguage).toBe('en')
})

test('a choice made while the stored one is being read wins', async () => {
  fakeStorage.values[STORAGE_KEY] = 'ru'
  const reading = useAppLocaleStore.getState().hydrate()
  await useAppLocaleStore.getState().setPreference('en')
  await reading
  expect(getAppLocale()).toBe('en')
})

test('back in the foreground the app follows the device, unless the user chose a language', async () => {
  await startApp()
  deviceSpeaks('en-GB')
  act(() => fakeAppState.change('background'))
  expect(getAppLocale()).toBe('pl')
  act(() => fakeAppState.change('active'))
  expect(screen.getByText('en: Messages')).toBeTruthy()

  await act(() => useAppLocaleStore.getState().setPreference('ru'))
  act(() => fakeAppState.change('active'))
  expect(getAppLocale()).toBe('ru')
})
