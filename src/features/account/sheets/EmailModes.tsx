import { Button, Text, TextField } from '@/ui'

import { AvailabilityNote, frameOf } from './AvailabilityNote'
import { type useEmailChange } from './useEmailChange'
import { type useEmailConfirmation } from './useEmailConfirmation'

type ConfirmEmailProps = { email: string } & ReturnType<typeof useEmailConfirmation>

export function ConfirmEmail({ email, code, setCode, sending }: ConfirmEmailProps) {
  return (
    <>
      <Text variant="caption">{`Wyślemy 6-cyfrowy kod na ${email || '—'}.`}</Text>
      <Button kind="outline" title="Wyślij kod na mój adres" isBusy={sending.isBusy} onPress={sending.run} />
      <MailedCode value={code} onChangeText={setCode} />
    </>
  )
}

export function ChangeEmail({ typed, setTyped, code, setCode, status, requesting }: ReturnType<typeof useEmailChange>) {
  return (
    <>
      <TextField
        label="Nowy e-mail"
        placeholder="anna@example.com"
        value={typed}
        onChangeText={setTyped}
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="email"
        status={frameOf(status)}
      />
      <AvailabilityNote
        status={status}
        texts={{
          available: 'Adres dostępny — możesz go użyć.',
          taken: 'Ten adres e-mail jest już zajęty.',
          invalid: 'Nieprawidłowy format e-maila.',
          same: 'To jest Twój obecny adres e-mail.',
        }}
      />
      <Button
        kind="outline"
        title={
          status === 'taken'
            ? 'Adres zajęty — zmień e-mail'
            : status === 'invalid'
              ? 'Wpisz prawidłowy e-mail'
              : 'Wyślij kod na nowy adres'
        }
        disabled={status !== 'available'}
        isBusy={requesting.isBusy}
        onPress={requesting.run}
      />
      <MailedCode value={code} onChangeText={setCode} />
    </>
  )
}

const MailedCode = (field: { value: string; onChangeText: (code: string) => void }) => (
  <TextField
    label="Kod z wiadomości"
    placeholder="np. 123456"
    keyboardType="number-pad"
    autoComplete="one-time-code"
    {...field}
  />
)
