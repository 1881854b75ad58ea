import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { LocationMap } from '@/listing-ui/place'
import { Card, Pill, Text } from '@/ui'

import { Section } from '../Section'
import { descriptionOf, type PortalImportDraft, type Presentation, readPin, readTexts } from './portalDraft'

/** Location, description and warnings of the imported listing. */
export function DraftContent({ draft, presentation }: { draft: PortalImportDraft; presentation: Presentation }) {
  const { t } = useI18n()
  const description = descriptionOf(draft, presentation)
  return (
    <>
      <DraftMap draft={draft} />
      {description !== '' && (
        <Section title={t('offer.portalImport.description')}>
          <Card>
            <Text>{description}</Text>
          </Card>
        </Section>
      )}
      <Pills title={t('offer.portalImport.warnings')} names={readTexts(draft.locationWarnings)} color="warning" />
      <Pills title={t('offer.portalImport.features')} names={readTexts(draft.features)} color="textMuted" />
    </>
  )
}

const SPAN = 0.018

function DraftMap({ draft }: { draft: PortalImportDraft }) {
  const { t } = useI18n()
  const pin = readPin(draft)
  if (!pin) return null
  const title = t('offer.portalImport.map')
  const place = { latitude: pin.lat, longitude: pin.lng, latitudeDelta: SPAN, longitudeDelta: SPAN }
  return (
    <Section title={title}>
      <View pointerEvents="none">
        <LocationMap
          place={{ ...place, mode: 'pin', circleRadiusM: 0, obfuscated: false }}
          label={title}
          style={{ height: 220 }}
        />
      </View>
    </Section>
  )
}

type PillsProps = { title: string; names: readonly string[]; color: 'warning' | 'textMuted' }

const Pills = ({ title, names, color }: PillsProps) =>
  names.length > 0 && (
    <Section title={title}>
      <View style={styles.pills}>
        {names.map((name, index) => (
          <Pill key={`${index} ${name}`} title={name} color={color} size="large" />
        ))}
      </View>
    </Section>
  )

const styles = StyleSheet.create({ pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } })
