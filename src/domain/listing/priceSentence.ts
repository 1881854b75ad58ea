import { step5Ai as english } from '@/i18n/en/addOffer/step5Ai'
import { step5Ai as polish } from '@/i18n/pl/addOffer/step5Ai'
import { step5Ai as russian } from '@/i18n/ru/addOffer/step5Ai'

const labelsIn = ({ gptPrice: price, gptRent: rent }: typeof russian) => ({ price, rent })

/** Labels of the price and the rent in the service's descriptions. */
export const PRICE_LABELS = { pl: labelsIn(polish), en: labelsIn(english), ru: labelsIn(russian) }

/** "450 000 zł" with no-break spaces. */
export const priceText = (amount: number, currency: string) =>
  `${String(amount).replace(/\B(?=(\d{3})+$)/g, '\u00a0')}\u00a0${currency === 'EUR' ? '€' : 'zł'}`
