import ArrowUpDown from 'lucide-react-native/icons/arrow-up-down'
import Info from 'lucide-react-native/icons/info'
import TrendingDown from 'lucide-react-native/icons/trending-down'
import TrendingUp from 'lucide-react-native/icons/trending-up'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { marketCheck, pricePerSquareMetre } from '@/domain/money'
import { readLooseNumber } from '@/domain/numberReaders'
import { formatPolishNumber } from '@/domain/polishNumber'
import { Banner, Card, Pill, StepButtons, Text, useTheme } from '@/ui'

import { useOfferStore } from '../../draft/store'
import { useSalePrice } from './useSalePrice'

const looks = {
  low: { title: 'addOffer.step4.analytics.marketStatus.bargain', color: 'accent', icon: TrendingDown },
  usual: { title: 'addOffer.step4.analytics.marketStatus.market', color: 'warning', icon: ArrowUpDown },
  high: { title: 'addOffer.step4.analytics.marketStatus.overpriced', color: 'danger', icon: TrendingUp },
} as const

/** For a square metre, in the currency of the price. */
const STEP = 100

/** The price of a square metre beside the city's average, and buttons that move it. */
export function MarketCard() {
  const { t } = useI18n()
  const { colors } = useTheme()
  const salePrice = useSalePrice()
  const price = useOfferStore(({ draft }) => readLooseNumber(draft.price))
  const area = useOfferStore(({ draft }) => readLooseNumber(draft.area))
  const currency = useOfferStore(({ draft }) => draft.priceCurrency)
  const perMetre = pricePerSquareMetre(price, area)
  if (perMetre === null) return <Banner icon={Info}>{t('addOffer.step4.analytics.emptyHint')}</Banner>

  const check = salePrice && marketCheck(salePrice)
  const look = check && looks[check.level]
  const amount = `${STEP} ${currency}`
  return (
    <Card style={[styles.card, look && { borderWidth: 1.5, borderColor: colors[look.color] }]}>
      <View style={styles.top}>
        <Text variant="overline">{t('addOffer.step4.analytics.pricePerSqm')}</Text>
        {look && <Pill title={t(look.title)} color={look.color} icon={look.icon} />}
      </View>
      <StepButtons
        value={price}
        steps={[-STEP * area, STEP * area]}
        onChange={next => useOfferStore.getState().updateDraft({ price: String(Math.round(next)) })}
        labelOf={step => t(step < 0 ? 'addOffer.step4.analytics.less' : 'addOffer.step4.analytics.more', { amount })}
        style={styles.steps}
      >
        <Text variant="price" align="center" numberOfLines={1} style={styles.value}>
          {`${formatPolishNumber(perMetre)} ${currency}`}
        </Text>
      </StepButtons>
      {check && (
        <Text variant="caption" align="center">
          {t('addOffer.step4.analytics.diffFromAverage', {
            sign: check.percent > 0 ? '+' : '',
            percent: check.percent,
          })}
        </Text>
      )}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: 10 },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8, minHeight: 24 },
  steps: { flexWrap: 'nowrap' },
  value: { flex: 1 },
})
