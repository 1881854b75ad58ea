/*
 * Shows an import in a full-screen modal: summary, overall percentage and a card for each listing.
 * Both components read the shared store of the import run and change it only through `hideImport`;
 * the import itself proceeds elsewhere. While it runs, the close button is missing and the modal's
 * own close request does nothing.
 */
import { useEffect, useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import CircleCheck from 'lucide-react-native/icons/circle-check'
import { Banner, Button, FullModal, Header, List, type ListHandle, Text, type Theme, useInsets, useStyles } from '@/ui'

import { ShareBar } from '../shared/ShareBar'
import { ImportCard } from './ImportCard'
import { countItems, type ImportItem, overallPercent } from './importProgress'
import { hideImport, useImportRun } from './importRun'

const stay = () => {}

/** Progress of an import, listing by listing. Can't be closed until the import has ended. */
export function ImportSheet() {
  // Selecting two flags spares the modal a render on each progress event; `Progress` reads the
  // whole state instead.
  const isShown = useImportRun(run => run.isShown)
  const isRunning = useImportRun(run => run.isRunning)
  return (
    <FullModal isOpen={isShown} onClose={isRunning ? stay : hideImport}>
      <Progress />
    </FullModal>
  )
}

function Progress() {
  const styles = useStyles(createStyles)
  const insets = useInsets()
  const { isRunning, summary, items } = useImportRun()
  const list = useRef<ListHandle<ImportItem>>(null)
  // The last one, if several are active; -1 if none is.
  const active = items.findLastIndex(({ status }) => status === 'active')
  useEffect(() => {
    // Skips -1, which is no valid index, and 0, which is at the top anyway. The effect depends on
    // the index alone, so progress within a listing doesn't pull back a list that the user has
    // scrolled.
    if (active > 0) void list.current?.scrollToIndex({ index: active, animated: true, viewPosition: 0.3 })
  }, [active])
  const percent = overallPercent(items)
  const imported = countItems(items, 'done')
  const skipped = countItems(items, 'skipped')
  // The banner needs at least one imported listing; 2 imported and 1 skipped give "Zaimportowano:
  // 2 · Pominięto: 1".
  return (
    <View style={[styles.page, { paddingTop: insets.top + 12 }]}>
      <View style={styles.top}>
        <Header
          title="Import KEI"
          right={!isRunning && <Button title="Zamknij" kind="quiet" size="small" onPress={hideImport} />}
        />
        <Text color="textMuted" aria-live="polite">
          {summary}
        </Text>
        <ShareBar percent={percent} color="success" label="Postęp importu" />
        <Text variant="display" role="presentation">{`${percent}%`}</Text>
        {!isRunning && imported > 0 && (
          <Banner tone="success" icon={CircleCheck}>
            {`Zaimportowano: ${imported}${skipped > 0 ? ` · Pominięto: ${skipped}` : ''}`}
          </Banner>
        )}
      </View>
      <List
        scrollsToTop={false}
        ref={list}
        data={items}
        keyExtractor={item => item.portalUrl}
        renderItem={({ item }) => <ImportCard item={item} />}
        contentContainerStyle={{ paddingHorizontal: 16, paddingBottom: insets.bottom + 24 }}
      />
    </View>
  )
}

const createStyles = ({ space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    top: { gap: space.small, paddingHorizontal: 20, paddingBottom: space.medium },
  })
