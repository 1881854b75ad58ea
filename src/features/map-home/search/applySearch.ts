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

/** Applies the search of the sheet. If a listing's number was entered, opens that listing instead. */
export async function applySearch(store: HomeStore, openListing: (id: number) => void) {
  const { draft, listingNumber } = store.getState().searchSheet
  // Zeros alone are no number of a listing.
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
  // The user has reset the sheet or entered another number in the meantime.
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
