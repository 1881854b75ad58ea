import { useCallback } from 'react'
import { createStore, type StoreApi, useStore } from 'zustand'

import { type Offer } from '@/domain/listing'
import { switchCommissionMode } from '@/domain/money'
import { createPageContext } from '@/ui'

import { type UnconfirmedField, findChanges } from './changes'
import { type OfferEditForm, openForm, readSavedForm } from './form'

export type EditorState = {
  offerId: number
  /** As it was last read: for what the form doesn't change, too. */
  offer: Offer
  /** The same as a form, with the pictures that the service has got since. Descriptions speak of it until they are sent. */
  saved: OfferEditForm
  form: OfferEditForm
  /** What the last save was asked to send. */
  asked: OfferEditForm
  /** What a save that failed may have changed all the same. It counts as changed until another one has ended well. */
  doubts: readonly UnconfirmedField[]
  /** The picture that was sent without an answer, and may be there: the next save asks. */
  lost: Upload | null
  /** Copies of picked photos on the device. */
  files: readonly string[]
  /** Photos that are being picked, or made ready for the form. */
  arriving: Promise<unknown> | null
  isSaving: boolean
}

/** As it is called at the service. */
export type Upload = { offerId: number; file: string; isFloorPlan?: 'true' }

export type Editor = StoreApi<EditorState>

export const makeEditor = (offerId: number, offer: Offer): Editor =>
  createStore(() => {
    const saved = readSavedForm(offer)
    const form = openForm(offer, saved)
    return {
      offerId,
      offer,
      saved,
      form,
      asked: form,
      doubts: [],
      lost: null,
      files: [],
      arriving: null,
      isSaving: false,
    }
  })

export const changeForm = (editor: Editor, how: (form: OfferEditForm) => Partial<OfferEditForm>) =>
  editor.setState(({ form }) => ({ form: { ...form, ...how(form) } }))

/** Back to the listing as the service has it: see `fetchSavedOffer`. */
export const resetForm = (editor: Editor, offer: Offer) =>
  editor.setState(({ form: { commission } }) => {
    const saved = readSavedForm(offer)
    const mode = commission.mode ?? 'percent'
    return {
      offer,
      saved,
      form: { ...saved, commission: switchCommissionMode(saved.commission, mode, saved.price) },
      doubts: [],
    }
  })

export const unsavedChanges = ({ form, saved, doubts }: EditorState) => findChanges(form, saved, doubts)

export const [EditorProvider, useEditor] = createPageContext<Editor>('the editor of a listing')

/** Only who reads what has changed is drawn again: a key press mustn't draw the photos. */
export const useEditorState = <Value>(select: (state: EditorState) => Value): Value => useStore(useEditor(), select)

export function useFormField<Name extends keyof OfferEditForm>(name: Name) {
  const editor = useEditor()
  const value = useStore(editor, ({ form }) => form[name])
  const change = useCallback(
    (next: OfferEditForm[Name]) => changeForm(editor, () => ({ [name]: next }) as Partial<OfferEditForm>),
    [editor, name],
  )
  return [value, change] as const
}
