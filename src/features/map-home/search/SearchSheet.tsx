import Search from 'lucide-react-native/icons/search'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { AmountField, Button, Collapsible, Icon, Sheet, Text, type Theme, useStyles, withHaptic } from '@/ui'

import { type RadarHomeProps } from '../RadarHomeScreen'
import { useHome, useHomeStore } from '../state/homeStore'
import { JellyReveal } from '../topBar/JellyReveal'
import { AdvancedFilterSegment } from './AdvancedFilterSegment'
import { applySearch } from './applySearch'
import { CountryChoice } from './CountryChoice'
import { FigureSection } from './FigureSection'
import { SearchPlaceSection } from './SearchPlaceSection'
import { useDraft, useDraftColor, useSearchCounts } from './useDraft'

type SearchSheetProps = Pick<RadarHomeProps, 'navigation'> & { visible: boolean; onClose: () => void }

/** Filters the map and the gallery, or opens a listing by its number. */
export function SearchSheet({ visible, onClose, navigation }: SearchSheetProps) {
  const { t } = useI18n()
  return (
    <Sheet
      isOpen={visible}
      onClose={onClose}
      isTall
      title={t('radar.advancedSearch.title')}
      header={<SearchHeader />}
      footer={<ApplyButton openListing={id => navigation.navigate('OfferDetail', { id })} />}
    >
      <SearchForm />
    </Sheet>
  )
}

function SearchHeader() {
  const { t } = useI18n()
  const color = useDraftColor()
  const { resetSearch } = useHomeStore()
  const reset = withHaptic('light', resetSearch)
  return (
    <View style={styles.header}>
      <Icon icon={Search} size={22} color={color} />
      <Text variant="heading" role="heading" style={styles.title}>
        {t('radar.advancedSearch.title')}
      </Text>
      <Button title={t('radar.advancedSearch.reset')} kind="plain" size="small" color={color} onPress={reset} />
    </View>
  )
}

function SearchForm() {
  const { t } = useI18n()
  const color = useDraftColor()
  const transactionType = useDraft(draft => draft.transactionType)
  const hasCountry = useDraft(draft => draft.localityCountryCode.trim() !== '')
  const showsExtras = useHome(state => state.searchSheet.showsExtras)
  const { changeDraft, changeSheet } = useHomeStore()
  return (
    <View style={styles.form}>
      <Text variant="overline">{t('radar.advancedSearch.modeSection')}</Text>
      <AdvancedFilterSegment
        options={[
          { value: 'SELL', title: t('radar.advancedSearch.buy') },
          { value: 'RENT', title: t('radar.advancedSearch.rent') },
        ]}
        value={transactionType}
        ink={color}
        onChange={value => changeDraft({ transactionType: value })}
      />
      <Text variant="overline">{t('radar.advancedSearch.locationSection')}</Text>
      <CountryChoice />
      {hasCountry && <Text variant="caption">{t('radar.advancedSearch.countryReadyHint')}</Text>}
      <Collapsible
        title={t('radar.advancedSearch.extraParamsTitle')}
        subtitle={t('radar.advancedSearch.extraParamsSubtitle')}
        isOpen={showsExtras}
        onToggle={() => changeSheet({ showsExtras: !showsExtras })}
      >
        {null}
      </Collapsible>
      <JellyReveal visible={showsExtras} style={styles.form}>
        <SearchPlaceSection />
        <FigureSection />
        <ListingNumberField />
      </JellyReveal>
    </View>
  )
}

function ListingNumberField() {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const { listingNumber, isLookingUp } = useHome(state => state.searchSheet)
  const { changeSheet } = useHomeStore()
  return (
    <View style={styles.number}>
      <Text variant="overline">{t('radar.advancedSearch.offerIdSection')}</Text>
      <Text variant="caption">{t('radar.advancedSearch.offerIdHint')}</Text>
      <AmountField
        placeholder={t('radar.advancedSearch.offerIdPlaceholder')}
        value={listingNumber}
        disabled={isLookingUp}
        onChange={digits => changeSheet({ listingNumber: digits })}
      />
    </View>
  )
}

function ApplyButton({ openListing }: { openListing: (id: number) => void }) {
  const { t } = useI18n()
  const color = useDraftColor()
  const hasCountry = useDraft(draft => draft.localityCountryCode.trim() !== '')
  const hasNumber = useHome(state => state.searchSheet.listingNumber !== '')
  const isLookingUp = useHome(state => state.searchSheet.isLookingUp)
  const { found } = useSearchCounts()
  const store = useHomeStore()
  const title = hasNumber
    ? t('radar.advancedSearch.apply')
    : hasCountry
      ? t('radar.advancedSearch.applyWithCount', { count: found })
      : t('radar.advancedSearch.selectCountryPrompt')
  return (
    <Button
      title={title}
      color={color}
      isBusy={isLookingUp}
      disabled={!hasNumber && !hasCountry}
      onPress={() => void applySearch(store, openListing)}
    />
  )
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 44 },
  title: { flex: 1 },
  form: { gap: 12 },
})

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    number: { gap: 8, marginTop: space.small, paddingTop: space.large, borderTopWidth: 1, borderColor: colors.border },
  })
