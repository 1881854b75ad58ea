import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { type PhoneCountry } from '@/core/phone'
import { Button, Text } from '@/ui'

import { AuthLanguageFlags } from './language/AuthLanguageFlags'
import { LanguageLocaleFlag } from './language/LanguageLocaleFlag'
import { CountryChip } from './phone/CountryChip'
import { AvailabilityNote, type Candidacy } from './sheets/AvailabilityNote'
import { DeleteAccountSheet } from './sheets/DeleteAccountSheet'
import { AuthScreen } from './signIn/AuthScreen'
import { PremiumCheckbox } from './signIn/form/PremiumCheckbox'
import { StatusIcon } from './signIn/form/StatusIcon'
import { type Availability } from './useAvailability'

const nothing = () => {}

function Consent() {
  const [isGiven, setIsGiven] = useState(false)
  return (
    <PremiumCheckbox
      checked={isGiven}
      onPress={() => setIsGiven(!isGiven)}
      onReadTerms={nothing}
      onReadPrivacy={nothing}
    />
  )
}

function Country() {
  const [iso, setIso] = useState<PhoneCountry>('PL')
  return <CountryChip iso={iso} onChange={setIso} />
}

const statuses: readonly Availability[] = ['loading', 'available', 'taken']

function LiveCheck() {
  const [status, setStatus] = useState<Availability>('available')
  return (
    <View style={styles.row}>
      {statuses.map(shown => (
        <StatusIcon key={shown} status={shown} takenLabel="Taken" />
      ))}
      <StatusIcon status={status} takenLabel="Taken" />
      <Button
        size="small"
        kind="soft"
        title="Come and go"
        onPress={() => setStatus(status === 'idle' ? 'available' : 'idle')}
      />
    </View>
  )
}

const candidacies: readonly Candidacy[] = ['loading', 'available', 'taken', 'invalid', 'same']

function Deletion() {
  const [isOpen, setIsOpen] = useState(false)
  return (
    <>
      <Button kind="soft" color="danger" title="Delete account" onPress={() => setIsOpen(true)} />
      <DeleteAccountSheet
        visible={isOpen}
        onClose={() => setIsOpen(false)}
        onConfirmDelete={async () => ({ ok: false })}
        userEmail="anna@example.com"
      />
    </>
  )
}

export const accountShowroom: { title: string; render: () => ReactNode }[] = [
  {
    title: 'Languages',
    render: () => (
      <>
        <AuthLanguageFlags />
        <View style={styles.row}>
          {['pl', 'en', 'ru', 'system'].map(id => (
            <LanguageLocaleFlag key={id} id={id} size={40} />
          ))}
          <LanguageLocaleFlag id="pl" active={false} />
        </View>
      </>
    ),
  },
  { title: 'Consent to the terms', render: Consent },
  { title: 'Country of a phone number', render: Country },
  { title: 'Live check of a field', render: LiveCheck },
  {
    title: 'Live check in words',
    render: () => candidacies.map(status => <AvailabilityNote key={status} status={status} of="email" />),
  },
  { title: 'Deleting an account', render: Deletion },
  {
    title: 'Sign-in and registration',
    render: () => (
      <>
        <Text variant="caption">Registration</Text>
        <View style={styles.screen}>
          <AuthScreen embedded authIntent="register" />
        </View>
        <Text variant="caption">Sign-in</Text>
        <View style={styles.screen}>
          <AuthScreen embedded prefillEmail="anna@example.com" />
        </View>
      </>
    ),
  },
]

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  screen: { height: 800, borderRadius: 20, overflow: 'hidden' },
})
