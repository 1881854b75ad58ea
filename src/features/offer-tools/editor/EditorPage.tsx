/*
 * Puts the sections of the form between a header and a footer that can both save. The sections
 * share the editor from the context; this page reads from it only what decides its layout and the
 * saving state. Changes found by comparing the form with the saved one feed the header, the card
 * of changes, the footer and the prompt on leaving. A save runs through `unfinishedEditors`,
 * reports its outcome in a dialog and then leaves the page if it succeeded.
 */
import { useNavigation } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { createPageCheck } from '@/core/pageCheck'
import { useAuthStore } from '@/core/session'
import { isAgentCommissionAccount } from '@/domain/money'
import { isPolandLocationDraft } from '@/domain/places'
import { haptic } from '@/platform/haptics'
import { FormScroll, showDialog, type Theme, useStyles } from '@/ui'

import { useUnsavedChangesPrompt } from '../useUnsavedChangesPrompt'
import { describeChanges } from './changes'
import { useEditor, useEditorState } from './editor'
import { EditorHeader } from './EditorHeader'
import { SaveBar } from './SaveBar'
import { saveOffer } from './saving/saveOffer'
import { EditorAmenities } from './sections/EditorAmenities'
import { ChangesCard } from './sections/ChangesCard'
import { EditorCommission } from './sections/EditorCommission'
import { Condition } from './sections/Condition'
import { FloorPlan } from './sections/FloorPlan'
import { EditorGallery } from './sections/EditorGallery'
import { EditorHero } from './sections/EditorHero'
import { EditorLandRegister } from './sections/EditorLandRegister'
import { MainInfo } from './sections/MainInfo'
import { EditorParameters } from './sections/EditorParameters'
import { Price } from './sections/Price'
import { Visibility } from './sections/Visibility'
import { unfinishedEditors } from './unfinishedEditors'
import { useChanges } from './useChanges'

/** The whole form. `page` is its key in `unfinishedEditors`. */
export function EditorPage({ page }: { page: string }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const navigation = useNavigation()
  const editor = useEditor()
  const changes = useChanges()
  const isAgent = useAuthStore(({ user }) => isAgentCommissionAccount(user))
  // Selects a boolean, so typing re-renders the page for this only when the answer flips.
  const isInPoland = useEditorState(({ offer }) => isPolandLocationDraft(offer))
  // Measured by the footer and added to the form's bottom padding, so that the last section can
  // scroll clear of it: a height of 80 gives 104.
  const [footHeight, setFootHeight] = useState(0)

  // Uses the key by which `OfferEditor` looks for an unfinished editor when it mounts.
  useEffect(() => unfinishedEditors.open(page, editor), [page, editor])
  const isSaving = useEditorState(({ isSaving }) => isSaving)
  const save = async () => {
    // Reads the store instead of the rendered `isSaving`, which may be out of date when a second
    // tap comes before the next render.
    if (editor.getState().isSaving) return
    haptic('medium')
    // Must be created before the first `await`, while this page is still the one that started the
    // save.
    const isStillHere = createPageCheck()
    // Success and failure both bring a title and a text, so the dialog below is shown either way.
    const { isSaved, title, text } = await unfinishedEditors.save(page, editor, () => saveOffer(editor))
    haptic(isSaved ? 'success' : 'error')
    // Text typed during the save triggers the prompt for unsaved changes.
    await showDialog({ title, text })
    // Checked after the dialog has closed. If the user has left meanwhile, going back would close
    // some other page.
    if (isSaved && isStillHere()) navigation.goBack()
  }

  // Five changes are summed up as three names and "+2".
  const text = t('offer.edit.alerts.unsavedBody', { summary: describeChanges(changes) })
  useUnsavedChangesPrompt({ isUnsaved: changes.length > 0, isSaving, text })

  // One object for header and footer, so that both offer the same save.
  const state = { changes, isSaving, onSave: () => void save() }
  return (
    <View style={styles.page}>
      <EditorHeader {...state} />
      <FormScroll contentContainerStyle={[styles.form, { paddingBottom: footHeight + 24 }]}>
        <EditorHero />
        {changes.length > 0 && <ChangesCard changes={changes} />}
        <EditorGallery />
        <FloorPlan />
        <MainInfo />
        <EditorParameters />
        <Price />
        {isAgent && <EditorCommission />}
        <Condition />
        <EditorAmenities />
        {isInPoland && <EditorLandRegister />}
        <Visibility />
      </FormScroll>
      <SaveBar {...state} onHeight={setFootHeight} />
    </View>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.background },
    form: {
      width: '100%',
      maxWidth: 600,
      alignSelf: 'center',
      gap: space.huge,
      paddingTop: space.large,
      paddingHorizontal: space.large,
    },
  })
