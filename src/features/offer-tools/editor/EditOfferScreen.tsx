/*
 * Gets an editor for one listing and shows its form. An editor kept in `unfinishedEditors` under
 * the same page key is taken up again without a request; otherwise `loadOffer` fetches the listing
 * and `makeEditor` fills the form from it. Until an editor exists, the waiting panel stands in,
 * with the failure once there is one.
 */
import { useEffect, useEffectEvent, useState } from 'react'

import { failureText, type Result } from '@/core/api'
import { useOnReconnect } from '@/core/connectivity'
import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { readId } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { type Offer } from '@/domain/listing'
import { TitledPage, WaitingPanel } from '@/ui'

import { type Editor, EditorProvider, makeEditor } from './editor'
import { EditorPage } from './EditorPage'
import { loadOffer } from './loadOffer'
import { unfinishedEditors } from './unfinishedEditors'

/** Edits the user's own listing. The `key` discards the form when another user signs in. */
export function EditOfferScreen({ route, navigation }: RootScreenProps<'EditOffer'>) {
  const userId = useAuthStore(({ user }) => user?.id)
  const id = readId(route.params.offerId)
  // User 7 and listing 42 give "7 42". The same text is the React key and the key in
  // `unfinishedEditors`, so one user's typing can't turn up in another's form.
  const page = `${userId} ${id}`
  return <OfferEditor key={page} page={page} id={id} onLeave={navigation.goBack} />
}

/** Fills the form only once, because a later response would overwrite what the owner has typed. */
function OfferEditor({ page, id, onLeave }: { page: string; id: number | null; onLeave: () => void }) {
  const { t } = useI18n()
  const [editor, setEditor] = useState<Editor | null>(() => unfinishedEditors.find(page) ?? null)
  const [answer, setAnswer] = useState<Result<Offer | null>>()

  const load = async () => {
    const answer = await loadOffer(id)
    setAnswer(answer)
    // False after a failed request, and null if the listing is missing or not the user's. Neither
    // creates an editor.
    const offer = answer.ok && answer.value
    // The updater keeps an editor that is already there, because a retry and a reconnect can have
    // two loads under way.
    if (id !== null && offer) setEditor(editor => editor ?? makeEditor(id, offer))
  }
  const start = useEffectEvent(() => {
    if (!editor) void load()
  })
  useEffect(() => start(), [])
  // "Not found" is an answer with `ok: true`, so it doesn't count as a failure here.
  useOnReconnect(answer?.ok === false, () => void load())

  if (editor) {
    return (
      <EditorProvider value={editor}>
        <EditorPage page={page} />
      </EditorProvider>
    )
  }
  // Undefined before the first answer. An `ok` answer that gets this far has brought no editor,
  // hence the text for a missing listing.
  const failure =
    answer && (answer.ok ? t('offer.edit.alerts.loadNotFound') : failureText(answer, t('offer.edit.alerts.loadFailed')))
  return (
    <TitledPage title={t('offer.edit.header.title')} onBack={onLeave}>
      <WaitingPanel failure={failure} onRetry={load} />
    </TitledPage>
  )
}
