import Eye from 'lucide-react-native/icons/eye'
import { StyleSheet, View } from 'react-native'

import { useHasPassed } from '@/core/hooks'
import { plural, useI18n } from '@/core/i18n'
import { type ListingDetails } from '@/domain/listing'
import { formatNumber } from '@/domain/polishNumber'
import { LegalVerifiedShieldBadge } from '@/listing-ui/page'
import { Pill } from '@/ui'

type MetaRowProps = { details: ListingDetails; isVerified: boolean }

/** The number of views, and badges that recommend the listing. */
export function MetaRow({ details: { views, newUntil }, isVerified }: MetaRowProps) {
  const { t, locale } = useI18n()
  const isNew = !useHasPassed(newUntil)
  const viewsText =
    views === 0
      ? t('offer.detail.views.countZero')
      : t(plural(views, viewTexts), { count: formatNumber(views, locale) })
  return (
    <View style={styles.row}>
      <View>
        <Pill icon={Eye} title={viewsText} />
      </View>
      {isNew && (
        <View style={styles.end}>
          <Pill title={t('offer.detail.views.newOfferBadge')} color="info" pulse={{ opacity: 0.58, ms: 1200 }} />
        </View>
      )}
      {isVerified && (
        // Takes a row of its own, because it doesn't fit beside the other two.
        <View style={[styles.middle, isNew && styles.wide]}>
          <LegalVerifiedShieldBadge compact />
        </View>
      )}
    </View>
  )
}

const viewTexts = {
  one: 'offer.detail.views.countOne',
  few: 'offer.detail.views.countFew',
  many: 'offer.detail.views.countMany',
} as const

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 10 },
  end: { marginLeft: 'auto' },
  middle: { flexGrow: 1, flexBasis: 172, alignItems: 'center' },
  wide: { width: '100%', alignItems: 'flex-start' },
})
