import { t, useI18n } from '@/core/i18n'
import { formatPlnAmount } from '@/domain/money'
import { Text } from '@/ui'

export const formatAgreedPrice = (amount: number): string => (amount > 0 ? formatPlnAmount(amount) : '— PLN')

export const nameOfBuyer = (name = ''): string => name || t('dealroom.finalConfirm.buyerFallback')

type Sale = { amount: number; /** Empty if unknown. */ buyerName: string }

/** Price and buyer: an owner with several buyers must see both before the final decision. */
export function AgreedPrice({ amount, buyerName }: Sale) {
  const { t } = useI18n()
  return (
    <>
      <Text variant="label" align="center">
        {t('dealroom.finalConfirm.priceLabel', { name: nameOfBuyer(buyerName) })}
      </Text>
      <Text variant="display" align="center" numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.75}>
        {formatAgreedPrice(amount)}
      </Text>
    </>
  )
}
