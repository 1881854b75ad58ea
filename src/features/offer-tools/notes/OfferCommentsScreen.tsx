import Save from 'lucide-react-native/icons/save'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { failureText } from '@/core/api'
import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { readId, readText } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { useListing } from '@/data/listing'
import { haptic } from '@/platform/haptics'
import { Button, Card, FormScroll, Header, showDialog, Text, TextField, type Theme, useInsets, useStyles } from '@/ui'

import { useLeaveQuestion } from '../useLeaveQuestion'
import { ImportData } from './ImportData'
import { loadFailureText, savePrivateNote, usePrivateNote } from './privateNote'

/** The owner's private note on a listing, and what is known of the one that it was imported from. */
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
    <View style={[styles.page, { paddingTop: insets.top + 8 }]}>
      <View style={styles.head}>
        <Header title={t('offer.note.title')} subtitle={title} onBack={navigation.goBack} />
      </View>
      <FormScroll contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + 24 }]}>
        {(hasNobody || error) && (
          <Text color="danger" role="alert">
            {error ? loadFailureText(error) : t('offer.note.noSession')}
          </Text>
        )}
        {error && <Button title={t('common.failure.retry')} kind="soft" size="small" onPress={() => void refetch()} />}
        {id !== null && (
          <NoteCard
            // What one user has typed is nothing to the next.
            key={userId}
            offerId={id}
            saved={isFetchedAfterMount && !error ? note?.userNote : undefined}
          />
        )}
        <ImportData note={note} isLoading={isPending && !error && !hasNobody} />
      </FormScroll>
    </View>
  )
}

/** `saved` is undefined until the service has told it now: an older one could overwrite what was noted elsewhere. */
function NoteCard({ offerId, saved }: { offerId: number; saved: string | undefined }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const [typed, setTyped] = useState<string | null>(null)
  const isRead = saved !== undefined
  const isChanged = isRead && typed !== null && typed.trim() !== saved
  const { isBusy, run: save } = useTask(async () => {
    if (!isRead) return
    const sent = typed ?? saved
    const answer = await savePrivateNote(offerId, sent)
    // From here on, what another device notes shows again.
    if (answer.ok) setTyped(typed => (typed === sent ? null : typed))
    haptic(answer.ok ? 'success' : 'error')
    void showDialog(
      answer.ok
        ? { title: t('offer.note.savedTitle'), text: t('offer.note.saved') }
        : { title: t('common.error'), text: failureText(answer, t('offer.note.saveFailed')) },
    )
  })
  useLeaveQuestion(isChanged && !isBusy, t('offer.note.unsaved'))
  return (
    <Card style={styles.note}>
      <Text variant="heading">{t('offer.note.own')}</Text>
      <Text variant="caption">{t('offer.note.ownHint')}</Text>
      <TextField
        placeholder={t('offer.note.placeholder')}
        value={typed ?? saved ?? ''}
        onChangeText={setTyped}
        disabled={!isRead}
        multiline
        rows={5}
      />
      <Button title={t('offer.note.save')} icon={Save} isBusy={isBusy} disabled={!isRead} onPress={() => void save()} />
    </Card>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.background },
    head: { paddingHorizontal: space.large, paddingBottom: space.small },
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
