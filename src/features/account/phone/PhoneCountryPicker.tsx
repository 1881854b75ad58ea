import Check from 'lucide-react-native/icons/check'
import Search from 'lucide-react-native/icons/search'
import { useState } from 'react'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import {
  ALLOWED_PHONE_COUNTRIES,
  countryLabelInOwnLanguage,
  countryLabelSortPl,
  dialCodeFor,
  flagEmojiFromIso2,
  type PhoneCountry,
} from '@/core/phone'
import { comparePolish } from '@/domain/places'
import { haptic } from '@/platform/haptics'
import { Icon, Sheet, Text, TextField, type Theme, Touchable, useSheetInset, useStyles } from '@/ui'

type CountryRow = { iso: PhoneCountry; dial: string; label: string }

const rows: readonly CountryRow[] = ALLOWED_PHONE_COUNTRIES.map(iso => ({
  iso,
  dial: dialCodeFor(iso),
  label: countryLabelInOwnLanguage(iso),
})).sort((a, b) => comparePolish(countryLabelSortPl(a.iso), countryLabelSortPl(b.iso)))

/** In Polish alphabetical order; found by the name in the country's own language, the code and the dial code. */
function findCountries(query: string): readonly CountryRow[] {
  const wanted = query.trim().toLowerCase()
  return rows.filter(({ iso, dial, label }) => `${label} ${iso} +${dial}`.toLowerCase().includes(wanted))
}

type PanelProps = {
  selectedIso: PhoneCountry
  onSelect: (iso: PhoneCountry) => void
  onClose: () => void
}

export function PhoneCountryPickerModal({ visible, ...panel }: PanelProps & { visible: boolean }) {
  const { t } = useI18n()
  return (
    <Sheet
      isOpen={visible}
      onClose={panel.onClose}
      title={t('account.countries.title')}
      closeLabel={t('account.countries.close')}
      canScroll={false}
    >
      <PhoneCountryPickerPanel {...panel} />
    </Sheet>
  )
}

function PhoneCountryPickerPanel({ selectedIso, onSelect, onClose }: PanelProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const window = useWindowDimensions()
  const [query, setQuery] = useState('')

  const choose = (iso: PhoneCountry) => {
    haptic('selection')
    onSelect(iso)
    onClose()
  }

  return (
    <View style={styles.panel}>
      <Text variant="caption">{t('account.countries.hint')}</Text>
      <TextField
        icon={Search}
        placeholder={t('account.countries.search')}
        value={query}
        onChangeText={setQuery}
        autoCapitalize="none"
        autoCorrect={false}
      />
      <ScrollView
        scrollsToTop={false}
        keyboardShouldPersistTaps="handled"
        style={[styles.list, { height: Math.min(window.height * 0.52, 420) }]}
        contentContainerStyle={{ paddingBottom: useSheetInset() }}
      >
        {findCountries(query).map(country => (
          <Row key={country.iso} country={country} isSelected={country.iso === selectedIso} onPress={choose} />
        ))}
      </ScrollView>
    </View>
  )
}

type RowProps = { country: CountryRow; isSelected: boolean; onPress: (iso: PhoneCountry) => void }

function Row({ country: { iso, dial, label }, isSelected, onPress }: RowProps) {
  const styles = useStyles(createStyles)
  return (
    <Touchable
      label={`${label}, +${dial}`}
      aria-selected={isSelected}
      onPress={() => onPress(iso)}
      style={[styles.row, isSelected && styles.selected]}
    >
      <Text style={styles.flag}>{flagEmojiFromIso2(iso)}</Text>
      <View style={styles.names}>
        <Text variant="strong" numberOfLines={1}>
          {label}
        </Text>
        <Text variant="caption">{`${iso} · +${dial}`}</Text>
      </View>
      {isSelected && <Icon icon={Check} color="success" strokeWidth={3} />}
    </Touchable>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    panel: { flexShrink: 1, paddingHorizontal: space.huge - 4, paddingTop: space.tiny, gap: space.medium },
    list: { flexGrow: 0, flexShrink: 1, marginHorizontal: -space.small },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.medium,
      minHeight: 56,
      paddingHorizontal: space.medium,
      borderRadius: radius.medium,
    },
    selected: { backgroundColor: colors.infoSoft },
    flag: { fontSize: 26, lineHeight: 32 },
    names: { flex: 1 },
  })
