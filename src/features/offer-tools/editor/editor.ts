import { useCallback } from 'react'
import { createStore, type StoreApi, useStore } from 'zustand'

import { type Offer } from '@/domain/listing'
import { switchCommissionMode } from '@/domain/money'
import { createPageContext } from '@/ui'

import { findChanges, type UnconfirmedField } from './changes'
import { type OfferEditForm, openForm, readSavedForm } from './form'

export type EditorState = {
  offerId: number
  /** The listing as last read, including what the form doesn't show. */
  offer: Offer
  /** `offer` as a form, plus pictures uploaded since. Descriptions match its facts until they are sent. */
  saved: OfferEditForm
  form: OfferEditForm
  /** The form that the last save was to send. */
  savingForm: OfferEditForm
  /** Fields that a failed save may have changed. They count as changed until a save succeeds. */
  unconfirmedFields: readonly UnconfirmedField[]
  /** A picture whose upload got no response. The next save checks whether it arrived. */
  unconfirmedUpload: Upload | null
  /** Copies of picked photos on the device. */
  files: readonly string[]
  /** Set while photos are being picked and prepared. */
  arriving: Promise<unknown> | null
  isSaving: boolean
}

/** The parameters of the upload request. */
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
      savingForm: form,
      unconfirmedFields: [],
      unconfirmedUpload: null,
      files: [],
      arriving: null,
      isSaving: false,
    }
  })

export const changeForm = (editor: Editor, how: (form: OfferEditForm) => Partial<OfferEditForm>) =>
  editor.setState(({ form }) => ({ form: { ...form, ...how(form) } }))

/** Discards all changes. `offer` comes from `fetchSavedOffer`. */
export const resetForm = (editor: Editor, offer: Offer) =>
  editor.setState(({ form: { commission } }) => {
    const saved = readSavedForm(offer)
    const mode = commission.mode ?? 'percent'
    return {
      offer,
      saved,
      form: { ...saved, commission: switchCommissionMode(saved.commission, mode, saved.price) },
      unconfirmedFields: [],
    }
  })

export const unsavedChanges = ({ form, saved, unconfirmedFields }: EditorState) =>
  findChanges(form, saved, unconfirmedFields)

export const [EditorProvider, useEditor] = createPageContext<Editor>('the editor of a listing')

/** Re-renders only when the selected value changes, because a key press mustn't re-render the photos. */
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
