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
  /** Copies of picked photos on the device. */
  files: readonly string[]
  /** Picked photos that are being made ready for the form. */
  arriving: Promise<unknown>
  isSaving: boolean
}

export type Editor = StoreApi<EditorState>

export const makeEditor = (offerId: number, offer: Offer): Editor =>
  createStore(() => {
    const saved = readSavedForm(offer)
    return {
      offerId,
      offer,
      saved,
      form: openForm(offer, saved),
      files: [],
      arriving: Promise.resolve(),
      isSaving: false,
    }
  })

/**
 * Takes over what has changed at the service since the form was filled: by another device, a moderator, a sale. What the
 * owner has changed stays so.
 */
export const renewEditor = (editor: Editor, offer: Offer) =>
  editor.setState(({ offer: earlier, saved: before, form }) => {
    const filled = openForm(earlier, before)
    const saved = readSavedForm(offer)
    const renewed = openForm(offer, saved)
    const isOwn = (name: keyof OfferEditForm) => JSON.stringify(form[name]) !== JSON.stringify(filled[name])
    const names = (Object.keys(form) as (keyof OfferEditForm)[]).filter(isOwn)
    // An amount means nothing without its currency.
    if (names.includes('price')) names.push('priceCurrency')
    const own = Object.fromEntries(names.map(name => [name, form[name]]))
    return { offer, saved, form: { ...renewed, ...own } }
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
