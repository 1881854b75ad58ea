import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { type Failure, isNetworkFailure } from '@/core/api'
import { useTask } from '@/core/hooks'
import { t, useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { asRecord, firstText } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { Button, Card, confirm, showDialog, Text } from '@/ui'

import { Section } from '../Section'
import { type CreatedListing, createFromDraft } from './importApi'
import { ImportSuccessCinematic } from './ImportSuccessCinematic'
import { collectImportGaps, type PortalImportDraft, type Presentation, titleOf } from './portalDraft'

const texts = 'offer.portalImport.create'

type CreateCardProps = {
  draft: PortalImportDraft
  presentation: Presentation
  /** Called when the saved draft is no longer needed. */
  onCreated: () => Promise<unknown>
  onCelebrated: () => void
}

export function CreateCard({ draft, presentation, onCreated, onCelebrated }: CreateCardProps) {
  const { t } = useI18n()
  const [created, setCreated] = useState<CreatedListing | null>(null)
  const [error, setError] = useState('')
  const [isCelebrated, setIsCelebrated] = useState(false)

  const { isBusy, run: create } = useTask(async () => {
    setError('')
    const answer = await createFromDraft(draft)
    if (!answer.ok) return setError(explainFailure(answer))
    setCreated(answer.value)
    await onCreated()
    await useAuthStore.getState().refreshUser()
    setIsCelebrated(true)
    haptic('success')
  })
  const endCelebration = () => {
    setIsCelebrated(false)
    onCelebrated()
  }
  const ask = async () => {
    const gaps = collectImportGaps(draft).map(gap => t(gap))
    if (gaps.length > 0) {
      const text = t('offer.portalImport.gaps.text', { gaps: gaps.join(', ') })
      return void showDialog({ title: t('offer.portalImport.gaps.title'), text })
    }
    const question = { title: t(`${texts}.question`), text: t(`${texts}.explanation`), yes: t(`${texts}.confirm`) }
    if (await confirm(question)) await create()
  }
  return (
    <Section title={t(`${texts}.section`)}>
      <Card style={styles.card}>
        <Button title={t(isBusy ? `${texts}.busy` : `${texts}.button`)} isBusy={isBusy} onPress={() => void ask()} />
        {error !== '' && (
          <Text color="danger" role="alert">
            {error}
          </Text>
        )}
        {created && <Text color="success">{created.message || t(`${texts}.done`)}</Text>}
        {created?.offerId && <WaysOn offerId={created.offerId} title={titleOf(draft, presentation)} />}
      </Card>
      <ImportSuccessCinematic visible={isCelebrated} onDone={endCelebration} />
    </Section>
  )
}

/** Next steps with the new listing. */
function WaysOn({ offerId, title }: { offerId: number; title: string }) {
  const { t } = useI18n()
  return (
    <View style={styles.ways}>
      <Button
        title={t(`${texts}.edit`, { id: offerId })}
        kind="soft"
        size="small"
        onPress={() => navigate('EditOffer', { offerId })}
      />
      <Button
        title={t(`${texts}.preview`)}
        kind="soft"
        size="small"
        onPress={() => navigate('OfferDetail', { id: offerId })}
      />
      <Button
        title={t(`${texts}.notes`)}
        kind="soft"
        size="small"
        onPress={() => navigate('OfferComments', { offerId, offerTitle: title })}
      />
    </View>
  )
}

/** Shows a dialog. Returns the text that stays on the page. */
function explainFailure({ kind, status, text, code, data }: Failure): string {
  if (isNetworkFailure({ kind })) {
    void showDialog({ title: t(`${texts}.offlineTitle`), text: t(`${texts}.offline`) })
    return t(`${texts}.offlineLine`)
  }
  const reason = text ?? t(`${texts}.failed`, { status })
  const { issues } = asRecord(data)
  if (code === 'NEEDS_USER_INPUT' && Array.isArray(issues)) {
    const messages = issues.flatMap(issue => firstText(issue, 'message') ?? [])
    void showDialog({ title: t(`${texts}.missingTitle`), text: messages.join('\n') || reason })
  } else {
    void showDialog({ title: t(`${texts}.failedTitle`), text: reason })
  }
  return reason
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  ways: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
})
