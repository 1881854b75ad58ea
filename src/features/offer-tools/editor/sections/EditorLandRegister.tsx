import CircleCheck from 'lucide-react-native/icons/circle-check'
import Lock from 'lucide-react-native/icons/lock'
import Shield from 'lucide-react-native/icons/shield'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useLegalVerification } from '@/data/verification'
import { getCourtByLandRegistryPrefix } from '@/domain/verification'
import { LandRegisterField } from '@/listing-ui/ownerVerification'
import { Card, Icon, Pill, Text, TextField, type Theme, useStyles } from '@/ui'

import { Section } from '../../Section'
import { useEditorState, useFormField } from '../editor'

const benefits = [
  { text: 'offer.edit.kw.benefit1', icon: CircleCheck },
  { text: 'offer.edit.kw.benefit2', icon: CircleCheck },
  { text: 'offer.edit.kw.benefit3', icon: CircleCheck },
  { text: 'offer.edit.kw.benefit4', icon: Lock },
] as const

const PATTERN = 'XXXX / XXXXXXXX / X'
const EXAMPLE = 'WA4N/00012345/6'

/** The numbers for the ownership check, visible only to the owner and to administrators. */
export function EditorLandRegister() {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const [apartmentNumber, setApartmentNumber] = useFormField('apartmentNumber')
  const [number, setNumber] = useFormField('landRegistryNumber')
  const court = getCourtByLandRegistryPrefix(number)?.courtName
  const courtSuffix = court ? t('offer.edit.kw.courtSuffix', { court }) : ''
  return (
    <Section title={t('offer.edit.kw.sectionTitle')}>
      <ShieldCard />
      <Card style={styles.fields}>
        <TextField
          label={`${t('offer.edit.kw.apartmentNumber')} (${t('offer.edit.kw.apartmentOptional')})`}
          placeholder={t('offer.edit.kw.apartmentPlaceholder')}
          value={apartmentNumber}
          onChangeText={setApartmentNumber}
          autoCapitalize="characters"
          maxLength={20}
        />
        <View style={styles.number}>
          <Pill title={t('offer.edit.kw.encrypted')} icon={Lock} color="success" />
          <LandRegisterField
            label={t('offer.edit.kw.landRegistryLabel')}
            placeholder={t('offer.edit.kw.placeholder')}
            value={number}
            onChange={setNumber}
            validText={t('offer.edit.kw.validFormat', { courtSuffix })}
            invalidText={t('offer.edit.kw.invalidFormat')}
            showsCourt={false}
          />
          <Text variant="caption">
            {t('offer.edit.kw.formatHint')} <Text style={styles.bold}>{PATTERN}</Text>
            {'  '}
            {t('offer.edit.kw.formatExample')} <Text style={styles.bold}>{EXAMPLE}</Text>
          </Text>
        </View>
      </Card>
    </Section>
  )
}

/** Only the service can verify a property, and only with the numbers stored there. */
function ShieldCard() {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const offerId = useEditorState(state => state.offerId)
  const hasStoredNumbers = useEditorState(
    ({ form, saved }) =>
      form.landRegistryNumber.trim() === saved.landRegistryNumber &&
      form.apartmentNumber.trim() === saved.apartmentNumber,
  )
  const { data } = useLegalVerification(offerId)
  const isVerified = hasStoredNumbers && (data?.status === 'VERIFIED' || data?.hasMark === true)
  const state = isVerified ? 'verified' : 'unverified'
  const color = isVerified ? 'success' : 'textMuted'
  return (
    <Card style={[styles.shield, isVerified && styles.verified]}>
      <View style={styles.top}>
        <Icon icon={isVerified ? ShieldCheck : Shield} size={34} color={color} />
        <View style={styles.texts}>
          <Pill title={t(`offer.edit.kw.${state}Badge`)} color={color} isFilled={isVerified} />
          <Text variant="heading">{t(`offer.edit.kw.${state}Title`)}</Text>
          <Text variant="caption">{t(`offer.edit.kw.${state}Sub`)}</Text>
        </View>
      </View>
      {benefits.map(({ text, icon }) => (
        <View key={text} style={styles.benefit}>
          <Icon icon={icon} size={16} color={color} />
          <Text variant="caption" style={styles.benefitText}>
            {t(text)}
          </Text>
        </View>
      ))}
    </Card>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    fields: { gap: space.huge },
    number: { gap: space.small },
    bold: { fontWeight: '700' },
    shield: { gap: space.small },
    verified: { borderWidth: 1, borderColor: colors.success, backgroundColor: colors.successSoft, boxShadow: 'none' },
    top: { flexDirection: 'row', gap: space.large, marginBottom: space.tiny },
    texts: { flex: 1, gap: space.tiny },
    benefit: { flexDirection: 'row', gap: space.small },
    benefitText: { flex: 1 },
  })
