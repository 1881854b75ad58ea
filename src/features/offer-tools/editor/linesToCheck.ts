import { memoizeOne } from '@/core/memo'
import { linesWithHouseNumber, type Offer } from '@/domain/listing'

import { type EditorState } from './editor'
import { type OfferEditForm } from './form'
import { homeOf } from './saving/followForm'

const find = memoizeOne((offer: Offer, form: OfferEditForm) => {
  const home = homeOf(offer, form)
  return {
    title: linesWithHouseNumber(form.title, home),
    description: linesWithHouseNumber(form.description, home),
  }
})

/** The lines of the form's texts that may reveal a house number that the owner hides. */
export const linesToCheck = ({ offer, form }: EditorState) => find(offer, form)
