/*
 * Draws the state of one listing in an import: a status tag, the current step in words, a pill for
 * each step, the texts before and after the rewrite, and links to the new offer. Everything is
 * derived from a single `ImportItem`, and no state is kept here. `status` picks the tag and,
 * together with `step`, the colours of the pills. The rewrite, the links and the reason each
 * appear once the item has the data for them.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right'
import FileText from 'lucide-react-native/icons/file-text'
import Sparkles from 'lucide-react-native/icons/sparkles'
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { Button, Card, Icon, Pill, Spinner, Text, type Theme, useStyles } from '@/ui'

import { openWebLink } from '../shared/openWebLink'
import { type Rewrite } from './feedRecords'
import { type ImportItem, importSteps, percentOf, PHOTOS } from './importProgress'

/**
 * Tags of the statuses with a fixed text. An active item is missing on purpose, since its tag
 * holds a percentage computed on each render.
 */
const tags = {
  done: { title: 'OK', color: 'success' },
  skipped: { title: 'POMINIĘTO', color: 'warning' },
  pending: { title: '…', color: 'info' },
}

/** Import progress and result of a listing. */
export const ImportCard = memo(function ImportCard({ item }: { item: ImportItem }) {
  const styles = useStyles(createStyles)
  const { address, portalUrl, status, label, detail, rewrite, imported, reason } = item
  // The check for `active` also narrows the type, so the lookup covers just the keys of `tags`. An
  // active item at 77 percent gets the tag "77%".
  const tag = status === 'active' ? { title: `${percentOf(item)}%`, color: 'info' } : tags[status]
  // The edit button is nested in the check for the public URL: without a public URL neither button
  // appears, and without an edit URL just the preview does.
  return (
    <Card style={styles.card}>
      <View style={styles.row}>
        <Text variant="strong" numberOfLines={2} style={styles.grow}>
          {address || portalUrl}
        </Text>
        <Pill {...tag} />
      </View>
      <View>
        <Text variant="label">{label}</Text>
        {detail !== '' && <Text variant="caption">{detail}</Text>}
      </View>
      <Steps item={item} />
      {rewrite && <RewritePanel rewrite={rewrite} />}
      {imported?.publicUrl && (
        <View style={styles.row}>
          <Button title="Podgląd oferty" kind="soft" size="small" onPress={() => openWebLink(imported.publicUrl)} />
          {imported.editUrl && (
            <Button title="Edycja" kind="quiet" size="small" onPress={() => openWebLink(imported.editUrl)} />
          )}
        </View>
      )}
      {reason !== '' && (
        <Text variant="caption" color="warning">
          {reason}
        </Text>
      )}
    </Card>
  )
})

/**
 * Kept outside the component, so that the active pill gets the same object on every render.
 */
const pulse = { opacity: 0.35, ms: 450 }

/**
 * Compares each step's index with the item's `step`. For an active item at step 3, pills 0 to 2
 * are green, pill 3 pulses and later ones are muted. A done item has all pills green whatever its
 * `step`, and a pending or skipped one has all muted.
 */
function Steps({ item: { status, step, photos } }: { item: ImportItem }) {
  const styles = useStyles(createStyles)
  return (
    <View style={styles.steps}>
      {importSteps.map(({ id, title }, index) => {
        const isDone = status === 'done' || (status === 'active' && index < step)
        const isActive = status === 'active' && index === step
        // The photo step is renamed once the item's photo data says that the photo is the plan,
        // and keeps that name after the step is done. `photos` may be absent, and comparing with
        // true turns that into false.
        const isPlan = index === PHOTOS && (isDone || isActive) && photos?.isPlan === true
        return (
          <Pill
            key={id}
            title={isPlan ? 'Rzut' : title}
            color={isDone ? 'success' : isActive ? (isPlan ? 'warning' : 'info') : 'textMuted'}
            pulse={isActive ? pulse : undefined}
          />
        )
      })}
    </View>
  )
}

/** Title and description, before and after the rewrite. */
function RewritePanel({ rewrite }: { rewrite: Rewrite }) {
  const styles = useStyles(createStyles)
  const { isWorking, isByAi, skipReason, title, description } = rewrite
  // While the rewrite is in progress, the texts are held back and just a waiting note is shown.
  // Afterwards the reason for skipping the AI appears only if the AI didn't write the text. The
  // spreads add `before` and `after`, so they don't overwrite the `title` label next to them.
  return (
    <View style={styles.panel}>
      <View style={styles.row}>
        {isWorking ? (
          <Spinner />
        ) : (
          <Icon icon={isByAi ? Sparkles : FileText} size={16} color={isByAi ? 'info' : 'text'} />
        )}
        <Text variant="label" style={styles.grow}>
          {isWorking ? 'AI przepisuje opis…' : isByAi ? 'Opis przepisany przez AI' : 'Opis uzupełniony regułami'}
        </Text>
      </View>
      {isWorking ? (
        <Text variant="caption">Pobrano treść ze źródła — czekam na wynik GPT…</Text>
      ) : (
        <>
          {!isByAi && skipReason !== '' && <Text variant="caption">{skipReason}</Text>}
          <Comparison title="Tytuł" {...title} />
          <Comparison title="Opis" {...description} />
        </>
      )}
    </View>
  )
}

/**
 * Applies to both columns, so a long description can't stretch the card without bound.
 */
const SHOWN_LINES = 8

function Comparison({ title, before, after }: { title: string; before: string; after: string }) {
  const styles = useStyles(createStyles)
  // Compares the raw texts, so a difference in whitespace alone counts as a change. If both are
  // empty, both columns show a dash and the arrow stays faint.
  const hasChanged = before !== after
  return (
    <View style={styles.comparison}>
      <Text variant="overline">{title}</Text>
      <View style={styles.columns}>
        <View style={styles.grow}>
          <Text variant="badge" color="textMuted">
            PRZED
          </Text>
          <Text variant="caption" numberOfLines={SHOWN_LINES}>
            {before || '—'}
          </Text>
        </View>
        <Icon icon={ArrowRight} size={14} color={hasChanged ? 'info' : 'textFaint'} />
        <View style={styles.grow}>
          <Text variant="badge" color="textMuted">
            PO
          </Text>
          <Text variant="caption" color={hasChanged ? 'text' : 'textMuted'} numberOfLines={SHOWN_LINES}>
            {after || '—'}
          </Text>
        </View>
      </View>
    </View>
  )
}

/**
 * Shared by the card and its parts. `steps` wraps, so pills that don't fit move to the next line.
 */
const createStyles = ({ colors, radius, space }: Theme) =>
  StyleSheet.create({
    card: { gap: 10, marginBottom: space.small, padding: space.medium },
    row: { flexDirection: 'row', alignItems: 'center', gap: space.small },
    grow: { flex: 1 },
    steps: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
    panel: { gap: space.small, padding: 10, borderRadius: radius.medium, backgroundColor: colors.fill },
    comparison: { gap: 2 },
    columns: { flexDirection: 'row', alignItems: 'flex-start', gap: space.small },
  })
