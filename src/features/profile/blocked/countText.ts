import { plural, t } from '@/core/i18n'

/** How many people are blocked, for the sheet ("subtitle") or for the row that opens it ("list"). */
export function countText(place: 'subtitle' | 'list', count: number): string {
  if (count === 0) return t(`profile.blocked.${place}Empty`)
  // The text contains "1", but Russian uses the singular form for 21, too.
  if (count === 1) return t(`profile.blocked.${place}One`)
  const form = plural(count, { one: 'Many', few: 'Few', many: 'Many' } as const)
  return t(`profile.blocked.${place}${form}`, { count })
}
