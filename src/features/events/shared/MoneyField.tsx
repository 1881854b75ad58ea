import { type CurrencyCode, formatCurrencySuffix } from '@/domain/money'
import { AmountField, type AmountFieldProps } from '@/ui'

type MoneyFieldProps = Omit<AmountFieldProps, 'unit' | 'isGrouped' | 'maxLength'> & { currency: CurrencyCode }

/** For a bid, and for the prices of an auction. */
export const MoneyField = ({ currency, ...field }: MoneyFieldProps) => (
  <AmountField {...field} unit={formatCurrencySuffix(currency)} isGrouped maxLength={15} />
)
