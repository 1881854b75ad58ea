import Sparkles from 'lucide-react-native/icons/sparkles'
import { useRef, useState } from 'react'
import { type ScrollView, StyleSheet, View } from 'react-native'

import { isNetworkFailure } from '@/core/api'
import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import {
  Button,
  Card,
  FormScroll,
  Pill,
  showDialog,
  Text,
  TextField,
  type Theme,
  TitledPage,
  useInsets,
  useStyles,
} from '@/ui'

import { CreateCard } from './CreateCard'
import { DraftContent } from './DraftContent'
import { DraftDetails } from './DraftDetails'
import { DraftPreview } from './DraftPreview'
import { analyseLink } from './importApi'
import { useImportWork } from './importWork'

/** Imports a listing from another portal. Open to every signed-in user. */
export function AdminNativeImportScreen({ navigation }: RootScreenProps<'AdminNativeImport'>) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const insets = useInsets()
  const page = useRef<ScrollView>(null)
  const userId = useAuthStore(({ user }) => user?.id) ?? 0
  return (
    <TitledPage title={t('offer.portalImport.title')} onBack={navigation.goBack}>
      <FormScroll ref={page} contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + 32 }]}>
        <PortalImport key={userId} userId={userId} showEnd={() => page.current?.scrollToEnd()} />
      </FormScroll>
    </TitledPage>
  )
}

function PortalImport({ userId, showEnd }: { userId: number; showEnd: () => void }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const { work, isRestored, change, patchDraft, hideRestored, forget } = useImportWork(userId)
  const [error, setError] = useState('')
  /** Counts the analyses. As a `key`, it resets everything below the link. */
  const [analysis, setAnalysis] = useState(0)

  const { isBusy, run: analyse } = useTask(async () => {
    const url = work.url.trim()
    const mistake = !userId ? 'offer.portalImport.signedOut' : !url ? 'offer.portalImport.noLink' : null
    if (mistake) return void showDialog({ title: t('common.error'), text: t(mistake) })
    setError('')
    hideRestored()
    change({ draft: null, presentation: null })
    setAnalysis(count => count + 1)
    const answer = await analyseLink(url)
    if (answer.ok) {
      haptic('success')
      change(answer.value)
    } else {
      const { text, status } = answer
      setError(
        isNetworkFailure(answer)
          ? t('offer.portalImport.analysisOffline')
          : (text ?? t('offer.portalImport.analysisFailed', { status })),
      )
    }
  })
  return (
    <>
      <Card style={styles.link}>
        <View style={styles.pills}>
          <Pill title={t('offer.portalImport.badge')} icon={Sparkles} color="purple" />
          {isRestored && <Pill title={t('offer.portalImport.restored')} color="info" />}
        </View>
        <Text variant="caption">{t('offer.portalImport.intro')}</Text>
        <TextField
          label={t('offer.portalImport.link')}
          placeholder="https://..."
          value={work.url}
          onChangeText={url => change({ url })}
          autoCapitalize="none"
          autoCorrect={false}
          keyboardType="url"
          returnKeyType="go"
          onSubmitEditing={() => void analyse()}
        />
        <Button
          title={t(isBusy ? 'offer.portalImport.analysing' : 'offer.portalImport.analyse')}
          isBusy={isBusy}
          onPress={() => void analyse()}
        />
        {error !== '' && (
          <Text color="danger" role="alert">
            {error}
          </Text>
        )}
      </Card>
      {work.draft && (
        <View key={analysis} style={styles.draft}>
          <DraftPreview draft={work.draft} presentation={work.presentation} />
          <DraftDetails draft={work.draft} onChange={patchDraft} />
          <DraftContent draft={work.draft} presentation={work.presentation} />
          <CreateCard
            draft={work.draft}
            presentation={work.presentation}
            onCreated={forget}
            // The buttons for the new listing are at the end of the page.
            onCelebrated={showEnd}
          />
        </View>
      )}
    </>
  )
}

const createStyles = ({ space }: Theme) =>
  StyleSheet.create({
    content: {
      width: '100%',
      maxWidth: 600,
      alignSelf: 'center',
      gap: space.huge,
      paddingHorizontal: space.large,
      paddingTop: space.small,
    },
    link: { gap: space.medium },
    pills: { flexDirection: 'row', flexWrap: 'wrap', gap: space.small },
    draft: { gap: space.huge },
  })
