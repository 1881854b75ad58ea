import Save from 'lucide-react-native/icons/save'
import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'
import { createStore, useStore } from 'zustand'

import { failureText } from '@/core/api'
import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { readId, readText } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { useListing } from '@/data/listing'
import { haptic } from '@/platform/haptics'
import {
  Button,
  Card,
  FormScroll,
  showDialog,
  Text,
  TextField,
  type Theme,
  TitledPage,
  useInsets,
  useStyles,
} from '@/ui'

import { createUnfinishedWork } from '../unfinishedWork'
import { useUnsavedChangesPrompt } from '../useUnsavedChangesPrompt'
import { ImportData } from './ImportData'
import { loadFailureText, savePrivateNote, usePrivateNote } from './privateNote'

/** The owner's private note on a listing, and details of its import. */
export function OfferCommentsScreen({ route, navigation }: RootScreenProps<'OfferComments'>) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const insets = useInsets()
  const userId = useAuthStore(({ user }) => user?.id)
  const id = readId(route.params.offerId)
  const givenTitle = readText(route.params.offerTitle)
  const { listing } = useListing(givenTitle ? null : id)
  const title = givenTitle || listing?.title || (id ? t('offer.note.listingNumber', { id }) : t('offer.note.listing'))
  const { data: note, error, isFetchedAfterMount, isPending, refetch } = usePrivateNote(id)
  const hasNobody = id === null || userId === undefined
  return (
    <TitledPage title={t('offer.note.title')} subtitle={title} onBack={navigation.goBack}>
      <FormScroll contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + 24 }]}>
        {(hasNobody || error) && (
          <Text color="danger" role="alert">
            {error ? loadFailureText(error) : t('offer.note.noSession')}
          </Text>
        )}
        {error && <Button title={t('common.failure.retry')} kind="soft" size="small" onPress={() => void refetch()} />}
        {id !== null && (
          <NoteCard
            // The next user mustn't see what this one has typed.
            key={userId}
            page={`${userId} ${id}`}
            offerId={id}
            saved={isFetchedAfterMount && !error ? note?.userNote : undefined}
          />
        )}
        <ImportData note={note} isLoading={isPending && !error && !hasNobody} />
      </FormScroll>
    </TitledPage>
  )
}

/** `typed` is null while the note is as saved. */
type Writing = { typed: string | null; isSaving: boolean }

const leftNotes = createUnfinishedWork<Writing>({ isUnsaved: ({ typed }) => typed !== null })

type NoteCardProps = {
  /** Key of the note in `leftNotes`. */
  page: string
  offerId: number
  /** Undefined until freshly loaded, because a cached note could overwrite one from another device. */
  saved: string | undefined
}

function NoteCard({ page, offerId, saved }: NoteCardProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const [writing] = useState(
    () => leftNotes.find(page) ?? createStore<Writing>(() => ({ typed: null, isSaving: false })),
  )
  useEffect(() => leftNotes.open(page, writing), [page, writing])
  const { typed, isSaving } = useStore(writing)
  // A note that is being typed stays editable, even if a later load fails.
  const text = typed ?? saved
  const isChanged = typed !== null && typed.trim() !== saved
  const save = async () => {
    const sent = text
    if (sent === undefined || writing.getState().isSaving) return
    const answer = await leftNotes.save(page, writing, async () => {
      const answer = await savePrivateNote(offerId, sent)
      // Shows changes from other devices again.
      if (answer.ok) writing.setState(({ typed }) => ({ typed: typed === sent ? null : typed }))
      return answer
    })
    haptic(answer.ok ? 'success' : 'error')
    void showDialog(
      answer.ok
        ? { title: t('offer.note.savedTitle'), text: t('offer.note.saved') }
        : { title: t('common.error'), text: failureText(answer, t('offer.note.saveFailed')) },
    )
  }
  useUnsavedChangesPrompt({ isUnsaved: isChanged, isSaving, text: t('offer.note.unsaved') })
  return (
    <Card style={styles.note}>
      <Text variant="heading">{t('offer.note.own')}</Text>
      <Text variant="caption">{t('offer.note.ownHint')}</Text>
      <TextField
        placeholder={t('offer.note.placeholder')}
        value={text ?? ''}
        onChangeText={typed => writing.setState({ typed })}
        disabled={text === undefined}
        multiline
        rows={5}
      />
      <Button
        title={t('offer.note.save')}
        icon={Save}
        isBusy={isSaving}
        disabled={text === undefined}
        onPress={() => void save()}
      />
    </Card>
  )
}

const createStyles = ({ space }: Theme) =>
  StyleSheet.create({
    content: {
      width: '100%',
      maxWidth: 600,
      alignSelf: 'center',
      gap: space.large,
      paddingHorizontal: space.large,
      paddingTop: space.small,
    },
    note: { gap: space.medium },
  })
