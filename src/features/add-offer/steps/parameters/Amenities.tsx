import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { amenityFacts } from '@/listing-ui'
import { Chip, InfoGroup, InfoRow, Switch, withHaptic } from '@/ui'

import { useOfferStore } from '../../draft/store'

export const Amenities = () => (
  <>
    <FurnishedSwitch />
    <View style={styles.chips}>
      {amenityFacts.wizard.map(fact => (
        <AmenityChip key={fact.name} {...fact} />
      ))}
    </View>
  </>
)

type AmenityFact = (typeof amenityFacts.wizard)[number]

function AmenityChip({ name, title, icon }: AmenityFact) {
  const { t } = useI18n()
  const [isSelected, toggle] = useFlag(name)
  return <Chip title={t(title)} icon={icon} isSelected={isSelected} onPress={toggle} />
}

function FurnishedSwitch() {
  const { t } = useI18n()
  const [isFurnished, toggle] = useFlag('isFurnished')
  const title = t('addOffer.step3.furnished')
  return (
    <InfoGroup>
      <InfoRow
        title={title}
        subtitle={t(isFurnished ? 'addOffer.common.yes' : 'addOffer.common.no')}
        right={<Switch label={title} value={isFurnished} onChange={toggle} />}
      />
    </InfoGroup>
  )
}

function useFlag(name: AmenityFact['name'] | 'isFurnished') {
  const isOn = useOfferStore(({ draft }) => draft[name])
  const toggle = withHaptic('light', () => useOfferStore.getState().updateDraft({ [name]: !isOn }))
  return [isOn, toggle] as const
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } })
