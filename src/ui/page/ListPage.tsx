import { type ReactElement, type RefObject, useRef, useState } from 'react'
import { Platform, StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'

import { KeyboardAvoidingArea } from '../inputs/FormScroll'
import { useSheetInset } from '../layers/Sheet'
import { PressGuard, PressGuardExempt } from '../PressGuard'
import { Spinner } from '../Spinner'
import { EmptyState, type EmptyStateProps } from './EmptyState'
import { List, type ListHandle, type ListProps } from './List'
import { usePullToRefresh } from './usePullToRefresh'
import { WaitingPanel } from './WaitingPanel'

type ScrollingProps =
  | 'renderItem'
  | 'extraData'
  | 'getItemType'
  | 'numColumns'
  | 'initialScrollIndex'
  | 'onEndReached'
  | 'contentContainerStyle'
  | 'CellRendererComponent'
  | 'ListFooterComponent'

export type ListPageProps<Row> = Pick<ListProps<Row>, ScrollingProps> & {
  /** Undefined until the first load has succeeded. Pass the old rows during a reload, and after a failed one. */
  rows: readonly Row[] | undefined
  keyOf: (row: Row) => string
  /** Text of the loading error; shown only while `rows` is undefined. */
  failure?: string | null
  /** Reloads; called on pull-to-refresh and on retry. */
  onRefresh: () => Promise<unknown>
  /** Shown if `rows` is empty: the props of an `EmptyState`, or an element. */
  empty: EmptyStateProps | ReactElement
  /** Scrolls with the rows; also shown while there are none. */
  header?: ReactElement
  /** Whether rows or header contain text fields: the page then shrinks to the room above the keyboard. */
  hasFields?: boolean
  /** For callers that scroll the list. */
  handle?: RefObject<ListHandle<Row> | null>
}

/** A list with pull-to-refresh that shows a spinner, an error or the empty state while there are no rows. */
export function ListPage<Row>(props: ListPageProps<Row>) {
  const {
    rows,
    keyOf,
    failure,
    onRefresh,
    empty,
    header,
    hasFields = false,
    handle,
    contentContainerStyle,
    ...list
  } = props
  const sheetEnd = useSheetInset()
  const { paddingBottom } = StyleSheet.flatten(contentContainerStyle) ?? {}
  const { t } = useI18n()
  const ownHandle = useRef<ListHandle<Row>>(null)
  const scroller = handle ?? ownHandle
  const [isPulled, setIsPulled] = useState(false)
  const refresh = () => {
    if (isPulled) return
    setIsPulled(true)
    // `onRefresh` reports its own failures.
    const end = () => setIsPulled(false)
    onRefresh().then(end, end)
  }
  usePullToRefresh(scroller, refresh)
  const nothing = 'title' in empty ? <EmptyState {...empty} /> : empty
  const page = (
    <PressGuard rows={rows} keyOf={keyOf}>
      <List
        scrollsToTop={false}
        ref={scroller}
        data={rows}
        keyExtractor={keyOf}
        refreshing={isPulled}
        onRefresh={refresh}
        keyboardShouldPersistTaps="handled"
        automaticallyAdjustKeyboardInsets={hasFields}
        maintainVisibleContentPosition={list.initialScrollIndex ? undefined : staysWhereItIs}
        ListHeaderComponent={
          <>
            {Platform.OS === 'web' && isPulled && (
              <View style={styles.refreshing}>
                <Spinner label={t('common.loading')} />
              </View>
            )}
            <PressGuardExempt>{header}</PressGuardExempt>
          </>
        }
        ListEmptyComponent={rows ? nothing : <WaitingPanel failure={failure} onRetry={onRefresh} />}
        contentContainerStyle={[
          contentContainerStyle,
          sheetEnd > 0 && { paddingBottom: Number(paddingBottom ?? 0) + sheetEnd },
        ]}
        {...list}
      />
    </PressGuard>
  )
  return hasFields ? <KeyboardAvoidingArea>{page}</KeyboardAvoidingArea> : page
}

/**
 * By default, FlashList keeps the first visible row in place. If that row moves far down, the list follows it, and new
 * rows at the top stay out of view. Lists with `initialScrollIndex` need the default, because the heights of the rows
 * above are only known once they come into view.
 */
const staysWhereItIs = { disabled: true }

const styles = StyleSheet.create({ refreshing: { padding: 14 } })
