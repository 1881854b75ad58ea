/*
 * Shows a sheet in which the signed-in user either confirms the present email address or replaces
 * it by a new one. The outer component mounts the inner one only while the sheet is visible and a
 * user exists, so the mode and the typed text start afresh at each opening. The inner one runs the
 * hooks of both modes and lets the mode choose which of them feeds the form and the footer button.
 * Once the address is verified and no confirmation is running, a read-only sheet replaces the
 * form.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert'
import Mail from 'lucide-react-native/icons/mail'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { type User } from '@/core/user'
import { Banner, Button, Icon, SegmentedControl, Sheet, Text, type Theme, useStyles, withHaptic } from '@/ui'

import { TextWithValue } from '../TextWithValue'
import { ChangeEmail, ConfirmEmail } from './EmailModes'
import { pendingEmailOf } from './emailRules'
import { ReadOnlySheet } from './ReadOnlySheet'
import { useEmailChange } from './useEmailChange'
import { useEmailConfirmation } from './useEmailConfirmation'

type Mode = 'verify' | 'change'

type EditEmailSheetProps = { visible: boolean; onClose: () => void; initialVerifyMode?: Mode }

/** Verifies the account's email address, or replaces an unverified one. */
export function EditEmailSheet({ visible, onClose, initialVerifyMode = 'verify' }: EditEmailSheetProps) {
  const user = useAuthStore(state => state.user)
  // The key remounts the sheet when the user's id changes, so a code or address typed for one
  // account can't carry over to another.
  return visible && user ? (
    <OpenSheet key={user.id} user={user} initialMode={initialVerifyMode} onClose={onClose} />
  ) : null
}

function OpenSheet({ user, initialMode, onClose }: { user: User; initialMode: Mode; onClose: () => void }) {
  const { t } = useI18n()
  // The prop only seeds the state. Changing it while the sheet is open doesn't switch the mode.
  const [mode, setMode] = useState(initialMode)
  const email = (user.email ?? '').trim()
  const pendingEmail = pendingEmailOf(user)
  // Both hooks run in either mode, because hooks can't be called conditionally. As a result, what
  // was typed in one mode is still there after switching to the other and back.
  const confirmation = useEmailConfirmation(email, onClose)
  const change = useEmailChange(email, pendingEmail, onClose)

  // The footer button and the check below follow the task of the mode on screen.
  const { confirming } = mode === 'verify' ? confirmation : change

  // The verified user arrives before the task has ended. The form stays until the sheet has closed.
  if (user.isEmailVerified && !confirming.isBusy) {
    return (
      <ReadOnlySheet title={t('account.email.title')} onClose={onClose}>
        <TextWithValue text="account.email.settled" value={email} />
      </ReadOnlySheet>
    )
  }
  return (
    <Sheet
      isOpen
      onClose={onClose}
      title={t('account.email.title')}
      footer={
        <Button
          title={t(mode === 'verify' ? 'account.email.confirm' : 'account.email.confirmNew')}
          isBusy={confirming.isBusy}
          onPress={confirming.run}
        />
      }
    >
      <Text variant="caption">{t('account.email.hint')}</Text>
      <PresentEmail email={email} />
      {pendingEmail && (
        <Banner tone="warning" icon={Mail}>
          <TextWithValue text="account.email.pending" value={pendingEmail} />
        </Banner>
      )}
      <SegmentedControl
        options={[
          { value: 'verify', title: t('account.email.confirmMode') },
          { value: 'change', title: t('account.email.changeMode') },
        ]}
        value={mode}
        onChange={withHaptic('selection', setMode)}
      />
      {mode === 'verify' ? <ConfirmEmail email={email} {...confirmation} /> : <ChangeEmail {...change} />}
    </Sheet>
  )
}

/**
 * The "unconfirmed" pill needs no condition: the form is shown for an unverified address, or
 * briefly while the confirmation that verified it is still finishing.
 */
function PresentEmail({ email }: { email: string }) {
  const { t } = useI18n()
  const themed = useStyles(createStyles)
  return (
    <View style={themed.present}>
      <View style={styles.row}>
        <Icon icon={Mail} />
        <Text variant="strong" style={styles.rest}>
          {t('account.email.yours')}
        </Text>
        <View style={themed.pill}>
          <Icon icon={CircleAlert} size={14} color="warning" />
          <Text variant="badge" color="warning">
            {t('profile.contact.unconfirmed')}
          </Text>
        </View>
      </View>
      <Text variant="caption">{t('account.email.present', { email: email || '—' })}</Text>
    </View>
  )
}

/**
 * These values don't depend on the theme. The growing title takes the spare width and so pushes
 * the pill to the end of the row.
 */
const styles = StyleSheet.create({
  // On small phones the pill wraps below the title.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  rest: { flexGrow: 1 },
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
