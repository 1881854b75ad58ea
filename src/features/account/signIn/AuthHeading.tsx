import Lock from 'lucide-react-native/icons/lock-keyhole'
import UserPlus from 'lucide-react-native/icons/user-round-plus'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type AnyColor, Icon, Text, type Theme, useStyles } from '@/ui'

import { type AuthMode } from './form/registration'

type AuthHeadingProps = { mode: AuthMode; accent: AnyColor; isLow: boolean }

/** The title of the sign-in or registration. In a low window it is on the left, below the language flags. */
export function AuthHeading({ mode, accent, isLow }: AuthHeadingProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  return (
    <View style={[styles.heading, isLow && styles.low]}>
      <View style={styles.tile}>
        <Icon icon={mode === 'login' ? Lock : UserPlus} size={38} color={accent} />
      </View>
      <Text variant={isLow ? 'title' : 'display'} align={isLow ? 'left' : 'center'} style={!isLow && styles.title}>
        {t(mode === 'login' ? 'auth.welcomeBack' : 'auth.createCard')}
      </Text>
    </View>
  )
}

const createStyles = ({ colors, space, shadow }: Theme) =>
  StyleSheet.create({
    heading: { alignItems: 'center', gap: space.large, marginBottom: space.small },
    // A short title fits beside the tile; a longer one wraps below it.
    low: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', marginBottom: 0 },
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
