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
] as const)('a device with the languages %p gets the app in %s', (tags, expected) => {
  deviceSpeaks(...tags)
  expect(resolveAppLocale()).toBe(expected)
})

test('falls back to the language of the date format, then to Polish, if the device names none', () => {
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
])('with the stored preference %p, the first screen shows "%s"', async (stored, shown) => {
  deviceSpeaks('ru-RU')
  fakeStorage.values[STORAGE_KEY] = stored
  await startApp()
  expect(screen.getByText(shown)).toBeTruthy()
  expect(fakeStorage.values[STORAGE_KEY]).toBe(stored)
})

test('choosing a language translates open screens at once and saves the choice', async () => {
  await startApp()
  act(() => void useAppLocaleStore.getState().setPreference('en'))
  expect(screen.getByText('en: Messages')).toBeTruthy()
  expect(fakeStorage.values[STORAGE_KEY]).toBe('en')
  expect(fakeLocale.toldLanguage).toBe('en')
})

test("the stored language doesn't overwrite one chosen while it was loading", async () => {
  fakeStorage.values[STORAGE_KEY] = 'ru'
  const reading = useAppLocaleStore.getState().hydrate()
  await useAppLocaleStore.getState().setPreference('en')
  await reading
  expect(getAppLocale()).toBe('en')
})

test("adopts the device's language when the app becomes active, unless the user chose one", async () => {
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
