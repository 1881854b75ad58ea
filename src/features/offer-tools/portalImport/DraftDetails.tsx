import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { type TextKey, useI18n } from '@/core/i18n'
import { readText } from '@/core/read'
import { AmountField, Card, TextField } from '@/ui'

import { Section } from '../Section'
import { hasPlace, parsePositiveDecimal, type PortalImportDraft, readAmount } from './portalDraft'

const texts = 'offer.portalImport.details'

type DraftDetailsProps = { draft: PortalImportDraft; onChange: (changes: PortalImportDraft) => void }

/** Fields for data that the portal lacks or has wrong. */
export function DraftDetails(props: DraftDetailsProps) {
  const { t } = useI18n()
  return (
    <Section title={t(`${texts}.title`)} footer={t(`${texts}.hint`)}>
      <Card style={styles.fields}>
        <AmountOfDraft {...props} name="area" label={`${texts}.area`} example={`${texts}.areaExample`} isNeeded />
        <AmountOfDraft {...props} name="price" label={`${texts}.price`} example={`${texts}.priceExample`} isNeeded />
        <NameOfDraft
          {...props}
          name="city"
          label={`${texts}.city`}
          example={`${texts}.cityExample`}
          isMissing={!hasPlace(props.draft)}
        />
        <NameOfDraft {...props} name="district" label={`${texts}.district`} example={`${texts}.optional`} />
        <AmountOfDraft {...props} name="adminFee" label={`${texts}.adminFee`} example={`${texts}.optional`} />
      </Card>
    </Section>
  )
}

type FieldProps = DraftDetailsProps & { label: TextKey; example: TextKey }

/** Shows the typed text while editing, because the draft holds only valid amounts. */
function AmountOfDraft({
  draft,
  onChange,
  name,
  label,
  example,
  isNeeded = false,
}: FieldProps & { name: 'area' | 'price' | 'adminFee'; isNeeded?: boolean }) {
  const { t } = useI18n()
  const [typed, setTyped] = useState<string | null>(null)
  const amount = readAmount(draft[name])
  return (
    <AmountField
      label={t(label)}
      placeholder={t(example)}
      value={typed ?? (amount ? String(amount) : '')}
      onChange={text => {
        setTyped(text)
        onChange({ [name]: parsePositiveDecimal(text) })
      }}
      onBlur={() => setTyped(null)}
      hasDecimals
      status={isNeeded && !amount ? 'warning' : undefined}
    />
  )
}

function NameOfDraft({
  draft,
  onChange,
  name,
  label,
  example,
  isMissing = false,
}: FieldProps & { name: 'city' | 'district'; isMissing?: boolean }) {
  const { t } = useI18n()
  const [typed, setTyped] = useState<string | null>(null)
  return (
    <TextField
      label={t(label)}
      placeholder={t(example)}
      value={typed ?? readText(draft[name])}
      onChangeText={text => {
        setTyped(text)
        onChange({ [name]: text.trim() || null })
      }}
      onBlur={() => setTyped(null)}
      autoCapitalize="words"
      status={isMissing ? 'warning' : undefined}
    />
  )
}

const styles = StyleSheet.create({ fields: { gap: 16 } })
