import { StyleSheet, View } from 'react-native'
import Animated, { FadeIn } from 'react-native-reanimated'

import { failureText } from '@/core/api'
import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type Offer } from '@/domain/listing'
import { haptic } from '@/platform/haptics'
import { Button, confirm, showDialog, Text, type Theme, useStyles } from '@/ui'

import { describeChanges, type OfferEditChange } from '../changes'
import { resetForm, useEditor, useEditorState } from '../editor'
import { fetchSavedOffer } from '../loadOffer'

/** Lists the unsaved changes, with a button to discard them. */
export function ChangesCard({ changes }: { changes: readonly OfferEditChange[] }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const editor = useEditor()
  const isSaving = useEditorState(({ isSaving }) => isSaving)
  const { isBusy, run: ask } = useTask(async isCurrent => {
    const answer = await fetchSavedOffer(editor.getState())
    if (!isCurrent() || editor.getState().isSaving) return
    const offer = answer.ok && answer.value
    const failure = answer.ok ? t('offer.edit.alerts.loadNotFound') : failureText(answer)
    if (offer) void reset(offer)
    else void showDialog({ title: t('offer.edit.alerts.errorTitle'), text: failure })
  })
  const reset = async (offer: Offer) => {
    const isSure = await confirm({
      title: t('offer.edit.alerts.resetTitle'),
      text: t('offer.edit.alerts.resetBody'),
      yes: t('offer.edit.alerts.resetConfirm'),
      no: t('offer.edit.alerts.resetCancel'),
      isDestructive: true,
    })
    if (!isSure) return
    haptic('warning')
    resetForm(editor, offer)
  }
  return (
    <Animated.View entering={FadeIn.duration(240)} style={styles.card}>
      <View style={styles.dot} />
      <View style={styles.texts}>
        <Text variant="label">{t('offer.edit.dirty.title', { count: changes.length })}</Text>
        <Text variant="caption" numberOfLines={2}>
          {t('offer.edit.dirty.changed', { summary: describeChanges(changes) })}
        </Text>
      </View>
      <Button
        title={t('offer.edit.dirty.reset')}
        kind="soft"
        size="small"
        color="warning"
        isBusy={isBusy}
        disabled={isSaving}
        onPress={ask}
      />
    </Animated.View>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.medium,
      padding: space.medium,
      borderRadius: radius.large,
      backgroundColor: colors.warningSoft,
    },
    dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.warning },
    texts: { flex: 1, gap: 1 },
  })
