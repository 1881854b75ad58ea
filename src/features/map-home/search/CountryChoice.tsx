import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { countryLabelInOwnLanguageUpper } from '@/core/phone'
import { comparePolish } from '@/domain/places'
import { Card, Chip, Text, useTheme } from '@/ui'
import { CountryChipHangingFlag } from '@/ui/flags'

import { useHomeStore } from '../state/homeStore'
import { useDraft, useDraftColor, useSearchCounts } from './useDraft'

/** Lists the countries that have listings. */
export function CountryChoice() {
  const { t } = useI18n()
  const { isDark } = useTheme()
  const color = useDraftColor()
  const chosen = useDraft(draft => draft.localityCountryCode)
  const store = useHomeStore()
  const choose = (localityCountryCode: string) => {
    store.changeSheet({ showsExtras: false })
    store.changeDraft({ localityCountryCode, locationMode: 'CITY', city: '', districts: [], mapBounds: null })
  }
  return (
    <Card style={styles.card}>
      <Text variant="label">{t('radar.advancedSearch.countrySection')}</Text>
      {chosen.trim() === '' && <Text variant="caption">{t('radar.advancedSearch.selectCountryHint')}</Text>}
      <View style={styles.chips}>
        {listCountries(useSearchCounts().countries).map(({ iso, label, count }) => (
          <View key={iso}>
            <Chip title={`${label} (${count})`} color={color} isSelected={chosen === iso} onPress={() => choose(iso)} />
            <CountryChipHangingFlag iso={iso} isDark={isDark} />
          </View>
        ))}
      </View>
    </Card>
  )
}

/** Countries with the most listings first. Includes Poland if there are no listings at all. */
function listCountries(counts: ReadonlyMap<string, number>) {
  const found = counts.size > 0 ? [...counts] : [['PL', 0] as const]
  return found
    .map(([iso, count]) => ({ iso, count, label: countryLabelInOwnLanguageUpper(iso) }))
    .sort((a, b) => b.count - a.count || comparePolish(a.label, b.label))
}

const styles = StyleSheet.create({
  card: { gap: 10 },
  // Leaves room for the flags above the chips.
  chips: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 26, paddingTop: 18, paddingRight: 6 },
})
