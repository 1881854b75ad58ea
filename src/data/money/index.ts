export { useDisplayCurrencyStore } from './displayCurrencyStore'
export { getEurPlnRate } from './eurPlnRate'
export { bootstrapFxRateRefresh, useFxRateStore } from './fxRateStore'
export { type MoneyContext, useMoneyContext } from './useMoneyContext'
