/*
 * Shows the bar above the form, with Cancel, the title, the number of changes and Save. It holds
 * no state of its own: `EditorPage` passes the same changes, saving flag and save callback to this
 * bar and to `SaveBar`, so both stay in step. Cancel only navigates back and doesn't touch the
 * form.
 */
import { useNavigation } from '@react-navigation/native'
import { StyleSheet, View } from 'react-native'

import { plural, useI18n } from '@/core/i18n'
import { Button, Text, type Theme, useInsets, useStyles } from '@/ui'

import { type OfferEditChange } from './changes'

/**
 * `changes` holds the names under which changes are listed, not form fields. A new price in a new
 * currency is two changed fields but one entry, "price", and counts as 1.
 */
export type SavingProps = { changes: readonly OfferEditChange[]; isSaving: boolean; onSave: () => void }

export function EditorHeader({ changes, isSaving, onSave }: SavingProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const insets = useInsets()
  const navigation = useNavigation()
  // At 0 the caption disappears and Save is disabled.
  const count = changes.length
  return (
    <View style={[styles.bar, { paddingTop: insets.top + 8 }]}>
      <Button
        title={t('offer.edit.header.cancel')}
        kind="plain"
        size="small"
        color="text"
        onPress={navigation.goBack}
        style={styles.button}
      />
      <View style={styles.titles}>
        <Text variant="heading" role="heading" align="center" numberOfLines={1}>
          {t('offer.edit.header.title')}
        </Text>
        {count > 0 && (
          <Text variant="caption" align="center" numberOfLines={2} style={styles.count}>
            {t(plural(count, countTexts), { count })}
          </Text>
        )}
      </View>
      <Button
        title={t('offer.edit.header.save')}
        kind="plain"
        size="small"
        disabled={count === 0}
        isBusy={isSaving}
        onPress={onSave}
        style={styles.button}
      />
    </View>
  )
}

/**
 * Three keys, because Polish nouns take different forms after 1, 3 and 5, for instance.
 */
const countTexts = {
  one: 'offer.edit.header.dirtyCountOne',
  few: 'offer.edit.header.dirtyCountFew',
  many: 'offer.edit.header.dirtyCountMany',
} as const

/**
 * Two caption lines of 15 add up to 30, below the heading.
 */
const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    bar: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingBottom: space.small,
      paddingHorizontal: space.tiny,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
    },
    button: { minHeight: 44, paddingHorizontal: space.medium },
    count: { fontSize: 12, lineHeight: 15 },
    titles: { flex: 1, minHeight: 42, justifyContent: 'center' },
  })
