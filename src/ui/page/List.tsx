import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list'

/**
 * A long list that draws only the rows in view and reuses them; it scrolls on phones and on the web. Rows are memoised
 * and keep no state of their own, or reset it with their record.
 */
export const List = FlashList

export type ListProps<Item> = FlashListProps<Item>
export type ListHandle<Item> = FlashListRef<Item>
