import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { type AppLocale, getDeviceAppLocale, useAppLocaleStore, useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { type Theme, Touchable, useStyles, withAlpha } from '@/ui'

import { LanguageLocaleFlag } from './LanguageLocaleFlag'

const languages: readonly { id: AppLocale; accent: string }[] = [
  { id: 'pl', accent: '#DC143C' },
  { id: 'en', accent: '#012169' },
  { id: 'ru', accent: '#0039A6' },
]

/** Switches the language of the whole app. */
export function AuthLanguageFlags({ style }: { style?: StyleProp<ViewStyle> }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const preference = useAppLocaleStore(state => state.preference)
  const selected = preference === 'system' ? getDeviceAppLocale() : preference

  const choose = (language: AppLocale) => {
    if (language === selected) return
    haptic('selection')
    void useAppLocaleStore.getState().setPreference(language)
  }

  return (
    <View role="radiogroup" style={[styles.row, style]}>
      {languages.map(({ id, accent }) => {
        const isSelected = id === selected
        return (
          <Touchable
            key={id}
            role="radio"
            label={t(`profile.language.labels.${id}`)}
            aria-checked={isSelected}
            pressedScale={0.96}
            onPress={() => choose(id)}
            style={[
              styles.chip,
              isSelected && styles.selected,
              isSelected && { borderColor: accent, boxShadow: `0px 4px 12px ${withAlpha(accent, 0.35)}` },
            ]}
          >
            <LanguageLocaleFlag id={id} size={isSelected ? 24 : 22} active={isSelected} />
          </Touchable>
        )
      })}
    </View>
  )
}

const createStyles = ({ isDark, colors }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 8 },
    chip: {
      alignItems: 'center',
      justifyContent: 'center',
      width: 50,
      height: 42,
      borderRadius: 14,
      borderWidth: 1.5,
      borderColor: colors.border,
      backgroundColor: isDark ? 'rgba(255,255,255,0.05)' : 'rgba(255,255,255,0.55)',
      boxShadow: '0px 1px 3px rgba(0,0,0,0.06)',
    },
    selected: { backgroundColor: isDark ? 'rgba(255,255,255,0.14)' : '#ffffff' },
  })
