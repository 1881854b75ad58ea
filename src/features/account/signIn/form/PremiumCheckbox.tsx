import Check from 'lucide-react-native/icons/check'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Icon, Text, type Theme, Touchable, useStyles, withAlpha, withHaptic } from '@/ui'

import { Pop } from './Pop'

type PremiumCheckboxProps = {
  checked: boolean
  onPress: () => void
  onReadTerms: () => void
  onReadPrivacy: () => void
}

/** The consent to the terms, with both documents to read. */
export function PremiumCheckbox({ checked, onPress, onReadTerms, onReadPrivacy }: PremiumCheckboxProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const sentence = (['termsPrefix', 'termsLink', 'termsMiddle', 'privacyLink', 'termsSuffix'] as const)
    .map(part => t(`auth.${part}`))
    .join('')
  const link = (title: string, open: () => void) => (
    <Text role="link" onPress={withHaptic('selection', open)} style={styles.link}>
      {title}
    </Text>
  )
  return (
    <View style={styles.row}>
      <Touchable
        role="checkbox"
        label={sentence}
        aria-checked={checked}
        hitSlop={12}
        pressedScale={0.9}
        onPress={withHaptic('light', onPress)}
      >
        <View style={styles.box}>
          <Pop isShown={checked} style={styles.fill}>
            <Icon icon={Check} size={16} color="onAccent" strokeWidth={3.5} />
          </Pop>
        </View>
      </Touchable>
      <Text variant="caption" style={styles.sentence}>
        {t('auth.termsPrefix')}
        {link(t('auth.termsLink'), onReadTerms)}
        {t('auth.termsMiddle')}
        {link(t('auth.privacyLink'), onReadPrivacy)}
        {t('auth.termsSuffix')}
      </Text>
    </View>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: space.medium, paddingHorizontal: space.tiny },
    box: { width: 24, height: 24, borderRadius: 8, borderWidth: 1.5, borderColor: colors.textMuted },
    fill: {
      position: 'absolute',
      top: -1.5,
      left: -1.5,
      alignItems: 'center',
      justifyContent: 'center',
      width: 24,
      height: 24,
      borderRadius: 8,
      backgroundColor: colors.accent,
      boxShadow: `0px 3px 10px ${withAlpha(colors.accent, 0.4)}`,
    },
    sentence: { flex: 1 },
    link: { fontWeight: '700', textDecorationLine: 'underline', color: colors.text },
  })
