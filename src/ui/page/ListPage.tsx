import { type ReactElement, type RefObject, useRef, useState } from 'react'
import { Platform, StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'

import { KeyboardRoom } from '../inputs/FormScroll'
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
  /** Undefined until something was loaded. During a reload, and when it fails, hand in the old ones. */
  rows: readonly Row[] | undefined
  keyOf: (row: Row) => string
  /** Why there is nothing yet, in the user's words. It shows only where there are no rows. */
  failure?: string | null
  /** Loads again: the user pulls the list down, or tries again after a failure. */
  onRefresh: () => Promise<unknown>
  /** What stands in place of rows when there are none: an icon and texts, or something of your own. */
  empty: EmptyStateProps | ReactElement
  /** Scrolls with the rows, and shows whatever the state. */
  header?: ReactElement
  /** Fields to type into stand among the rows or above them: the page ends where the keyboard begins. */
  hasFields?: boolean
  /** For who moves the rows. */
  handle?: RefObject<ListHandle<Row> | null>
}

/** A page of rows: it decides between waiting, a failure, nothing to show and the rows, and can be pulled down. */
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
    // Whoever loads tells about a failure.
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
  return hasFields ? <KeyboardRoom>{page}</KeyboardRoom> : page
}

/**
 * By itself the list follows its first row in view, also to the far end, and new rows above would go unseen. One that
 * opens far down needs that: it learns the heights of the rows above only when they come into view.
 */
const staysWhereItIs = { disabled: true }

const styles = StyleSheet.create({ refreshing: { padding: 14 } })
