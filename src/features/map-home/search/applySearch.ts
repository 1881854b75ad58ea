import { Keyboard } from 'react-native'

import { failureText } from '@/core/api'
import { t } from '@/core/i18n'
import { createPageCheck } from '@/core/pageCheck'
import { findOfferById } from '@/data/listing'
import { logAdvancedMapSearch } from '@/data/searchHistory'
import { isAdvancedLocationReadyForApply } from '@/domain/search'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { type HomeStore } from '../state/homeStore'

/** Puts the search of the sheet in force. A listing's number skips it and leads to the listing. */
export async function applySearch(store: HomeStore, openListing: (id: number) => void) {
  const { draft, listingNumber } = store.getState().searchSheet
  // Zeros alone ask for no listing.
  const id = Number(listingNumber)
  if (id > 0) return lookUp(id, store, openListing)

  if (!isAdvancedLocationReadyForApply(draft)) return refuse(t('radar.advancedSearch.selectCountryRequired'))
  if (draft.locationMode === 'MAP' && !draft.mapBounds) return refuse(t('radar.advancedSearch.pickMapArea'))
  logAdvancedMapSearch(draft)
  store.applySearch(draft)
  haptic('selection')
}

const refuse = (text: string) => void showDialog({ title: t('common.appName'), text })

async function lookUp(id: number, store: HomeStore, openListing: (id: number) => void) {
  if (store.getState().searchSheet.isLookingUp) return
  store.changeSheet({ isLookingUp: true })
  Keyboard.dismiss()
  const isStillHere = createPageCheck()
  const found = await findOfferById(id)
  // Whoever has reset the sheet looks for something else by now.
  if (Number(store.getState().searchSheet.listingNumber) !== id) return
  store.changeSheet({ isLookingUp: false })
  if (!isStillHere()) return
  if (!found.ok || !found.value) {
    haptic('warning')
    return refuse(found.ok ? t('radar.home.alertOfferNotFound') : failureText(found))
  }
  store.changeSheet({ isOpen: false, listingNumber: '' })
  haptic('success')
  openListing(id)
}
