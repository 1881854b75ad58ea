import Lock from 'lucide-react-native/icons/lock-keyhole'
import UserPlus from 'lucide-react-native/icons/user-round-plus'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type AnyColor, Icon, Text, type Theme, useStyles } from '@/ui'

import { type AuthMode } from './form/registration'

type AuthHeadingProps = { mode: AuthMode; accent: AnyColor; isLow: boolean }

/** Says whether this is a sign-in or a new account. In a low window it keeps to the left, beside the languages. */
export function AuthHeading({ mode, accent, isLow }: AuthHeadingProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  return (
    <View style={[styles.heading, isLow && styles.atLeft]}>
      <View style={styles.tile}>
        <Icon icon={mode === 'login' ? Lock : UserPlus} size={38} color={accent} />
      </View>
      <Text variant="display" align={isLow ? 'left' : 'center'} style={styles.title}>
        {t(mode === 'login' ? 'auth.welcomeBack' : 'auth.createCard')}
      </Text>
    </View>
  )
}

const createStyles = ({ colors, space, shadow }: Theme) =>
  StyleSheet.create({
    heading: { alignItems: 'center', gap: space.large, marginBottom: space.small },
    atLeft: { alignItems: 'flex-start' },
    tile: {
      alignItems: 'center',
      justifyContent: 'center',
      width: 80,
      height: 80,
      borderRadius: 26,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
      backgroundColor: colors.surface,
      boxShadow: shadow.card,
    },
    title: { fontSize: 28, lineHeight: 34 },
  })
