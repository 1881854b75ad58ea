import Banknote from 'lucide-react-native/icons/banknote'
import Euro from 'lucide-react-native/icons/euro'
import Tag from 'lucide-react-native/icons/tag'
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { getDeviceAppLocale, type LocalePreference, useAppLocaleStore, useI18n } from '@/core/i18n'
import { type ThemeMode, useThemeStore } from '@/core/theme'
import { useDisplayCurrencyStore } from '@/data/money'
import { type DisplayCurrency } from '@/domain/money/currency'
import { LanguageLocaleFlag } from '@/features/account'
import { device } from '@/platform/device'
import { Icon, type IconGlyph, InfoGroup, SegmentedControl, Text, withHaptic } from '@/ui'

const themes: readonly ThemeMode[] = ['light', 'auto', 'dark']

const languages: readonly { value: LocalePreference; color: string }[] = [
  { value: 'system', color: '#8E8E93' },
  { value: 'pl', color: '#DC143C' },
  { value: 'en', color: '#012169' },
  { value: 'ru', color: '#0039A6' },
]

const currencies: readonly { value: DisplayCurrency; icon: IconGlyph; color: string }[] = [
  { value: 'PLN', icon: Banknote, color: '#34C759' },
  { value: 'EUR', icon: Euro, color: '#007AFF' },
  { value: 'LISTING', icon: Tag, color: '#5856D6' },
]

export function ThemeSection() {
  const { t } = useI18n()
  const { themeMode, setThemeMode } = useThemeStore()
  return (
    <Choice title={t('profile.appearance.sectionTitle')}>
      <SegmentedControl
        kind="choice"
        options={themes.map(value => ({ value, title: t(`profile.appearance.${value}`) }))}
        value={themeMode}
        onChange={withHaptic('selection', setThemeMode)}
      />
    </Choice>
  )
}

export function LanguageSection() {
  const { t } = useI18n()
  const { preference, setPreference } = useAppLocaleStore()
  const ofSystem = device.platform === 'ios' ? 'profile.language.onIPhone' : 'profile.language.ofSystem'
  const nameOf = (value: LocalePreference) =>
    value === 'system' ? t(`${ofSystem}.label`) : t(`profile.language.labels.${value}`)
  return (
    <Choice
      title={t('profile.language.sectionTitle')}
      hint={
        preference === 'system' ? t(`${ofSystem}.hint`, { language: nameOf(getDeviceAppLocale()) }) : nameOf(preference)
      }
      footer={t('profile.language.footer')}
    >
      <SegmentedControl
        kind="choice"
        options={languages.map(({ value }) => ({
          value,
          title: t(`profile.language.short.${value}`),
          label: nameOf(value),
          picture: isSelected => <LanguageLocaleFlag id={value} size={isSelected ? 20 : 18} active={isSelected} />,
        }))}
        value={preference}
        glow={languages.find(({ value }) => value === preference)?.color}
        onChange={withHaptic('selection', value => void setPreference(value))}
      />
    </Choice>
  )
}

export function CurrencySection() {
  const { t } = useI18n()
  const { preference, setPreference } = useDisplayCurrencyStore()
  return (
    <Choice
      title={t('profile.currency.sectionTitle')}
      hint={t(`profile.currency.labels.${preference}`)}
      footer={t('profile.currency.footer')}
    >
      <SegmentedControl
        kind="choice"
        options={currencies.map(({ value, icon, color }) => ({
          value,
          title: t(`profile.currency.short.${value}`),
          label: t(`profile.currency.labels.${value}`),
          picture: isSelected => <Icon icon={icon} color={isSelected ? color : 'textMuted'} />,
        }))}
        value={preference}
        glow={currencies.find(({ value }) => value === preference)?.color}
        onChange={withHaptic('selection', setPreference)}
      />
    </Choice>
  )
}

type ChoiceProps = { title: string; hint?: string; footer?: string; children: ReactNode }

function Choice({ title, hint, footer, children }: ChoiceProps) {
  return (
    <InfoGroup title={title} footer={footer}>
      <View style={styles.choice}>
        {children}
        {hint !== undefined && (
          <Text variant="caption" align="center" numberOfLines={2}>
            {hint}
          </Text>
        )}
      </View>
    </InfoGroup>
  )
}

const styles = StyleSheet.create({ choice: { gap: 10, padding: 12 } })
