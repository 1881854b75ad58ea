import { button } from './addOffer/button'
import { auth } from './auth'
import { common } from './common'
import { contact } from './contact'
import { dates } from './dates'
import { money } from './offer/money'
import { shared } from './offer/shared'
import { passkey } from './passkey'
import { radar } from './radar'
import { tabs } from './tabs'

/** Texts of the first screen: tabs, map and cards. The web build loads all others later. */
export const first = {
  common,
  dates,
  tabs,
  auth,
  passkey,
  contact,
  radar,
  offer: { shared, money },
  addOffer: { button },
}
