/*
 * Renders the two bodies of the email sheet: one mails a code to the present address, the other to
 * a new address. Both end in the same code field. They hold no state: values and tasks come in as
 * the results of the two hooks, whose confirming task belongs to the button in the sheet's footer.
 */
import { useI18n } from '@/core/i18n'
import { Button, Text, TextField } from '@/ui'

import { AvailabilityNote, frameOf } from './AvailabilityNote'
import { type useEmailChange } from './useEmailChange'
import { type useEmailConfirmation } from './useEmailConfirmation'

/**
 * Derived from the hook, so the sheet can spread the hook's result and a change there is
 * type-checked here.
 */
type ConfirmEmailProps = { email: string } & ReturnType<typeof useEmailConfirmation>

export function ConfirmEmail({ email, code, setCode, sending }: ConfirmEmailProps) {
  const { t } = useI18n()
  return (
    <>
      <Text variant="caption">{t('account.email.willSend', { email: email || '—' })}</Text>
      <Button kind="outline" title={t('account.email.sendCode')} isBusy={sending.isBusy} onPress={sending.run} />
      <MailedCode value={code} onChangeText={setCode} />
    </>
  )
}

/**
 * A code can be requested only for an available address. The button's title explains "taken" and
 * "invalid"; with the other statuses, such as "idle" or "same", it keeps the usual title but stays
 * disabled.
 */
export function ChangeEmail({ typed, setTyped, code, setCode, status, requesting }: ReturnType<typeof useEmailChange>) {
  const { t } = useI18n()
  return (
    <>
      <TextField
        label={t('account.email.newEmail')}
        placeholder="anna@example.com"
        value={typed}
        onChangeText={setTyped}
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="email"
        status={frameOf(status)}
      />
      <AvailabilityNote status={status} of="email" />
      <Button
        kind="outline"
        title={t(
          status === 'taken'
            ? 'account.email.chooseAnother'
            : status === 'invalid'
              ? 'account.email.enterValid'
              : 'account.email.sendNewCode',
        )}
        disabled={status !== 'available'}
        isBusy={requesting.isBusy}
        onPress={requesting.run}
      />
      <MailedCode value={code} onChangeText={setCode} />
    </>
  )
}

/**
 * The text is passed on as typed; the hooks trim it before they check or send it.
 */
function MailedCode(field: { value: string; onChangeText: (code: string) => void }) {
  const { t } = useI18n()
  return (
    <TextField
      label={t('account.email.code')}
      placeholder={t('account.email.codeExample')}
      keyboardType="number-pad"
      autoComplete="one-time-code"
      {...field}
    />
  )
}
