import { useI18n } from '@/core/i18n'
import { InfoGroup, InfoRow, Switch, Text, withHaptic } from '@/ui'

import { Section } from '../../Section'
import { useFormField } from '../editor'
import { LocationPreview } from './LocationPreview'

const texts = 'offer.edit.location'

/** Whether buyers see the house number and the exact place. */
export function Visibility() {
  const { t } = useI18n()
  const [isExact, setIsExact] = useFormField('isExactLocation')
  const [before, street, after] = isExact
    ? ([`${texts}.exactOnPrefix`, `${texts}.exactSubtitleBoldStreet`, `${texts}.exactOnSuffix`] as const)
    : ([`${texts}.exactOffPrefix`, `${texts}.exactSubtitleBoldStreetOnly`, `${texts}.exactOffSuffix`] as const)
  const change = withHaptic('selection', setIsExact)
  return (
    <Section title={t(`${texts}.sectionTitle`)} footer={t(`${texts}.footer`)}>
      <InfoGroup>
        <InfoRow
          title={t(`${texts}.exactTitle`)}
          subtitle={
            <>
              {t(before)}
              <Text style={{ fontWeight: '700' }}>{t(street)}</Text>
              {t(after)}
            </>
          }
          right={<Switch label={t(`${texts}.exactTitle`)} value={isExact} onChange={change} />}
        />
        <LocationPreview isExact={isExact} />
      </InfoGroup>
    </Section>
  )
}
