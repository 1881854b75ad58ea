import { StyleSheet } from 'react-native'

import { type LocalePreference, useAppLocaleStore, useI18n } from '@/core/i18n'
import { type ThemeMode, useThemeStore } from '@/core/theme'
import { Segments } from '@/ui'

const themes: readonly ThemeMode[] = ['light', 'auto', 'dark']
const languages: readonly LocalePreference[] = ['system', 'pl', 'en', 'ru']

export function ThemeChoice() {
  const { t } = useI18n()
  const { themeMode, setThemeMode } = useThemeStore()
  return (
    <Segments
      options={themes.map(value => ({ value, title: t(`profile.appearance.${value}`) }))}
      value={themeMode}
      onChange={setThemeMode}
      style={styles.choice}
    />
  )
}

export function LanguageChoice() {
  const { t } = useI18n()
  const { preference, setPreference } = useAppLocaleStore()
  return (
    <Segments
      options={languages.map(value => ({ value, title: t(`profile.language.short.${value}`) }))}
      value={preference}
      onChange={value => void setPreference(value)}
      style={styles.choice}
    />
  )
}

const styles = StyleSheet.create({ choice: { margin: 12 } })
