import CircleAlert from 'lucide-react-native/icons/circle-alert'
import Mail from 'lucide-react-native/icons/mail'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useAuthStore } from '@/core/session'
import { type User } from '@/core/user'
import { haptic } from '@/platform/haptics'
import { Banner, Button, Icon, Segments, Sheet, Text, type Theme, useStyles } from '@/ui'

import { ChangeEmail, ConfirmEmail } from './EmailModes'
import { pendingEmailOf } from './emailRules'
import { SettledSheet } from './SettledSheet'
import { useEmailChange } from './useEmailChange'
import { useEmailConfirmation } from './useEmailConfirmation'

type Mode = 'verify' | 'change'

type EditEmailSheetProps = { visible: boolean; onClose: () => void; initialVerifyMode?: Mode }

/** Confirms the address of the account, or replaces one that isn't confirmed. */
export function EditEmailSheet({ visible, onClose, initialVerifyMode = 'verify' }: EditEmailSheetProps) {
  const user = useAuthStore(state => state.user)
  return visible && user ? (
    <OpenSheet key={user.id} user={user} initialMode={initialVerifyMode} onClose={onClose} />
  ) : null
}

function OpenSheet({ user, initialMode, onClose }: { user: User; initialMode: Mode; onClose: () => void }) {
  const [mode, setMode] = useState(initialMode)
  const email = (user.email ?? '').trim()
  const pendingEmail = pendingEmailOf(user)
  const confirmation = useEmailConfirmation(email, onClose)
  const change = useEmailChange(email, pendingEmail, onClose)

  const { confirming } = mode === 'verify' ? confirmation : change

  // The confirmed address arrives before the work is done; the form stays until the sheet has closed.
  if (user.isEmailVerified && !confirming.isBusy) {
    return (
      <SettledSheet title="Adres e-mail" onClose={onClose}>
        Adres <Text style={styles.bold}>{email}</Text> jest już potwierdzony.
      </SettledSheet>
    )
  }
  return (
    <Sheet
      isOpen
      onClose={onClose}
      title="Adres e-mail"
      footer={
        <Button
          title={mode === 'verify' ? 'Potwierdź adres e-mail' : 'Potwierdź nowy e-mail'}
          isBusy={confirming.isBusy}
          onPress={confirming.run}
        />
      }
    >
      <Text variant="caption">Potwierdź obecny adres kodem z wiadomości albo zmień go na nowy (również z kodem).</Text>
      <PresentEmail email={email} />
      {pendingEmail && (
        <Banner tone="warning" icon={Mail}>
          Oczekuje na potwierdzenie: <Text style={styles.bold}>{pendingEmail}</Text> — wpisz kod z wiadomości w trybie
          „Zmień adres”.
        </Banner>
      )}
      <Segments
        options={[
          { value: 'verify', title: 'Potwierdź obecny' },
          { value: 'change', title: 'Zmień adres' },
        ]}
        value={mode}
        onChange={next => {
          haptic('selection')
          setMode(next)
        }}
      />
      {mode === 'verify' ? <ConfirmEmail email={email} {...confirmation} /> : <ChangeEmail {...change} />}
    </Sheet>
  )
}

function PresentEmail({ email }: { email: string }) {
  const themed = useStyles(createStyles)
  return (
    <View style={themed.present}>
      <View style={styles.row}>
        <Icon icon={Mail} />
        <Text variant="strong" style={styles.rest}>
          Twój e-mail
        </Text>
        <View style={themed.pill}>
          <Icon icon={CircleAlert} size={14} color="warning" />
          <Text variant="badge" color="warning">
            Niepotwierdzony
          </Text>
        </View>
      </View>
      <Text variant="caption">{`Obecny: ${email || '—'}`}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  bold: { fontWeight: '700' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  rest: { flex: 1 },
})

const createStyles = ({ colors, radius, space }: Theme) =>
  StyleSheet.create({
    present: { padding: space.large, gap: 6, borderRadius: radius.large, backgroundColor: colors.fill },
    pill: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 5,
      paddingHorizontal: 10,
      paddingVertical: 5,
      borderRadius: radius.round,
      backgroundColor: colors.warningSoft,
    },
  })
