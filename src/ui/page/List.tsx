import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list'

/**
 * A virtualized list that recycles its rows. Memoize row components, and don't keep state in them unless it is reset
 * with the record.
 */
export const List = FlashList

export type ListProps<Item> = FlashListProps<Item>
export type ListHandle<Item> = FlashListRef<Item>
