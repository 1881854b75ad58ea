import { type CurrencyCode, formatCurrencySuffix } from '@/domain/money'
import { AmountField, type AmountFieldProps } from '@/ui'

type MoneyFieldProps = Omit<AmountFieldProps, 'unit' | 'isGrouped' | 'maxLength'> & { currency: CurrencyCode }

export const MoneyField = ({ currency, ...field }: MoneyFieldProps) => (
  <AmountField {...field} unit={formatCurrencySuffix(currency)} isGrouped maxLength={15} />
)
