export { CommissionFields, type CommissionFieldsProps } from './CommissionFields'
export { CurrencySegmentControl } from './CurrencySegmentControl'
export { OfferDiscountPriceBlock } from './OfferDiscountPriceBlock'
export { PriceBlock } from './PriceBlock'
