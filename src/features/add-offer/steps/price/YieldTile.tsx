import { useI18n } from '@/core/i18n'
import { yearlyYield } from '@/domain/money'
import { readLooseNumber } from '@/domain/numberReaders'
import { FigureTile } from '@/ui'

import { useOfferStore } from '../../draft/store'
import { useSalePrice } from './useSalePrice'

/** What a year of renting the property out would bring. */
export function YieldTile() {
  const { t } = useI18n()
  const price = useSalePrice()
  const fee = useOfferStore(({ draft }) => readLooseNumber(draft.adminFee))
  const percent = price && yearlyYield(price, fee)
  if (!percent) return null
  return <FigureTile label={t('addOffer.step4.analytics.estimatedRoi')} value={`${percent.toFixed(2)}%`} isColored />
}
