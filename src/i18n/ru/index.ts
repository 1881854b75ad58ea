import { account } from './account'
import { addOffer } from './addOffer'
import { appRating } from './appRating'
import { auction } from './auction'
import { auth } from './auth'
import { block } from './block'
import { common } from './common'
import { contact } from './contact'
import { dates } from './dates'
import { dealroom } from './dealroom'
import { discovery } from './discovery'
import { offer } from './offer'
import { openHouse } from './openHouse'
import { passkey } from './passkey'
import { profile } from './profile'
import { radar } from './radar'
import { report } from './report'
import { tabs } from './tabs'

export const ru = {
  common,
  dates,
  tabs,
  auth,
  account,
  passkey,
  addOffer,
  report,
  block,
  dealroom,
  contact,
  profile,
  offer,
  radar,
  discovery,
  appRating,
  openHouse,
  auction,
}
