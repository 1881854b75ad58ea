import Sparkles from 'lucide-react-native/icons/sparkles'
import Undo2 from 'lucide-react-native/icons/undo-2'
import Zap from 'lucide-react-native/icons/zap'
import { Fragment } from 'react'
import { StyleSheet, View } from 'react-native'

import { useOnFocus } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { Button, LoopingView, SideBySide, TextField, type Theme, useIsNarrow, useStyles } from '@/ui'

import {
  followDraft,
  restoreTyped,
  useDescriptionWriter,
  watchWriting,
  writeByService,
  writeByTemplate,
} from '../../description/writer'
import { ADD_OFFER_DESC_MAX, ADD_OFFER_DESC_MIN } from '../../draft/stepRules'
import { useOfferStore } from '../../draft/store'
import { lengthNote } from '../../layout/lengthNote'
import { StepSection } from '../../layout/StepPage'

/** The description, typed by the owner or generated. */
export function Description() {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const description = useOfferStore(({ draft }) => draft.description)
  const writer = useDescriptionWriter(state => state.writer)
  const hasReplaced = useDescriptionWriter(({ replaced }) => replaced !== null)
  useOnFocus(() => {
    followDraft()
    watchWriting(true)
    return () => watchWriting(false)
  })
  // In half the width of a small phone, the labels of busy buttons would be cut off.
  const Row = useIsNarrow() ? Fragment : SideBySide
  const isEmpty = description.trim() === ''
  return (
    <StepSection title={t('addOffer.step5.sections.description')}>
      <Row>
        <Button
          title={t(writer === 'template' ? 'addOffer.step5.ai.generating' : 'addOffer.step5.ai.generate')}
          icon={Zap}
          kind="soft"
          size="small"
          disabled={writer !== null}
          onPress={writeByTemplate}
          style={styles.button}
        />
        <Button
          title={t(writer === 'service' ? 'addOffer.step5.ai.generatingGpt' : 'addOffer.step5.ai.generateGpt')}
          icon={Sparkles}
          kind="soft"
          size="small"
          color="purple"
          disabled={writer !== null}
          onPress={() => void writeByService()}
          style={styles.button}
        />
      </Row>
      <View>
        {writer && <LoopingView motion={glowing} style={styles.glow} />}
        <TextField
          placeholder={t('addOffer.step5.ai.descriptionPlaceholder')}
          value={description}
          onChangeText={typed => useOfferStore.getState().updateDraft({ description: typed })}
          maxLength={ADD_OFFER_DESC_MAX}
          multiline
          rows={11}
          readOnly={writer !== null}
          {...(!isEmpty && !writer && lengthNote(description, ADD_OFFER_DESC_MIN, ADD_OFFER_DESC_MAX))}
        />
      </View>
      {hasReplaced && !writer && (
        <Button
          title={t('addOffer.step5.restoreDescription')}
          icon={Undo2}
          kind="plain"
          size="small"
          onPress={restoreTyped}
        />
      )}
    </StepSection>
  )
}

const glowing = {
  animationName: {
    from: { opacity: 0.1, transform: [{ scale: 0.98 }] },
    to: { opacity: 0.6, transform: [{ scale: 1.02 }] },
  },
  animationDuration: 800,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
} as const

const createStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    button: { minHeight: 48, paddingHorizontal: 8 },
    glow: { ...StyleSheet.absoluteFill, borderRadius: radius.large, backgroundColor: colors.accent },
  })
