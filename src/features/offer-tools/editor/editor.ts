import { useCallback } from 'react'
import { createStore, type StoreApi, useStore } from 'zustand'

import { type Offer } from '@/domain/listing'
import { createPageContext } from '@/ui'

import { type OfferEditForm, openForm, readSavedForm } from './form'

export type EditorState = {
  offerId: number
  /** As it was loaded: for what the form doesn't change. */
  offer: Offer
  /** What the service has. */
  saved: OfferEditForm
  form: OfferEditForm
}

export type Editor = StoreApi<EditorState>

export const makeEditor = (offerId: number, offer: Offer): Editor =>
  createStore(() => {
    const saved = readSavedForm(offer)
    return { offerId, offer, saved, form: openForm(offer, saved) }
  })

export const changeForm = (editor: Editor, how: (form: OfferEditForm) => Partial<OfferEditForm>) =>
  editor.setState(({ form }) => ({ form: { ...form, ...how(form) } }))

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
