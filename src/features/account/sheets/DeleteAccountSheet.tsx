import { useState } from 'react'
import { Pressable, StyleSheet, View } from 'react-native'

import { useTask } from '@/core/hooks'
import { type TextKey, useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { Button, Sheet, Switch, Text, TextField, type Theme, useStyles } from '@/ui'

import { TextWithValue } from '../TextWithValue'

type DeleteAccountSheetProps = {
  visible: boolean
  onClose: () => void
  /** Deletes the account, informs the user, and closes the sheet on success. */
  onConfirmDelete: (password: string) => Promise<{ ok: boolean }>
  userEmail?: string | null
}

const consequences: TextKey[] = [
  'account.deletion.signedOut',
  'account.deletion.offersGone',
  'account.deletion.chatsGone',
]

/** Asks for the password and an explicit yes before an account is deleted for good. */
export function DeleteAccountSheet({ visible, ...sheet }: DeleteAccountSheetProps) {
  return visible && <OpenSheet {...sheet} />
}

function OpenSheet({ onClose, onConfirmDelete, userEmail }: Omit<DeleteAccountSheetProps, 'visible'>) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const [isUnderstood, setIsUnderstood] = useState(false)
  const [password, setPassword] = useState('')
  const { isBusy, run } = useTask(async () => {
    haptic('warning')
    const { ok } = await onConfirmDelete(password)
    haptic(ok ? 'success' : 'error')
  })
  return (
    <Sheet
      isOpen
      onClose={onClose}
      title={t('account.deletion.title')}
      isInset
      footer={
        <View style={styles.buttons}>
          <CancelButton disabled={isBusy} onPress={onClose} />
          <Button
            title={t('account.deletion.confirm')}
            color="danger"
            disabled={!isUnderstood || !password.trim()}
            isBusy={isBusy}
            onPress={run}
            style={styles.delete}
          />
        </View>
      }
    >
      <Text variant="caption">{t('account.deletion.hint')}</Text>
      {userEmail && (
        <Text>
          <TextWithValue text="account.deletion.account" value={userEmail} />
        </Text>
      )}
      <View style={styles.consequences}>
        <Text variant="label">{t('account.deletion.consequences')}</Text>
        {consequences.map(consequence => (
          <View key={consequence} style={styles.line}>
            <View style={styles.dot} />
            <Text variant="caption" color="text" style={styles.rest}>
              {t(consequence)}
            </Text>
          </View>
        ))}
        <View style={styles.understood}>
          <Text variant="strong" style={styles.rest}>
            {t('account.deletion.understood')}
          </Text>
          <Switch
            label={t('account.deletion.understood')}
            value={isUnderstood}
            onChange={setIsUnderstood}
            color="success"
            disabled={isBusy}
          />
        </View>
      </View>
      <TextField
        label={t('account.deletion.password')}
        placeholder={t('auth.password')}
        isSecure
        value={password}
        onChangeText={setPassword}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="current-password"
        disabled={isBusy}
      />
    </Sheet>
  )
}

function CancelButton({ disabled, onPress }: { disabled: boolean; onPress: () => void }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  return (
    <Pressable
      role="button"
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.cancel, pressed && styles.pressed, disabled && styles.disabled]}
    >
      <Text variant="heading">{t('common.cancel')}</Text>
    </Pressable>
  )
}

const createStyles = ({ isDark, colors, space, radius }: Theme) =>
  StyleSheet.create({
    pressed: { backgroundColor: isDark ? 'rgba(210,180,140,0.1)' : 'rgba(139,115,85,0.1)' },
    consequences: { padding: space.large, gap: 10, borderRadius: radius.large, backgroundColor: colors.fill },
    line: { flexDirection: 'row', gap: 10 },
    dot: { width: 5, height: 5, marginTop: 7, borderRadius: 3, backgroundColor: colors.textMuted },
    rest: { flex: 1 },
    understood: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.medium,
      paddingTop: space.medium,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.border,
    },
    buttons: { flexDirection: 'row', gap: 10 },
    cancel: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      minHeight: 52,
      borderRadius: radius.large,
      borderWidth: 1.5,
      borderColor: colors.border,
    },
    disabled: { opacity: 0.45 },
    delete: { flex: 1.6 },
  })
