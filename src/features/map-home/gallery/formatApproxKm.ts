import { type AppLocale } from '@/core/i18n'
import { formatNumber } from '@/domain/polishNumber'

/** Returns the distance in km without its unit, with one decimal below 10 km, and at least 0.1. */
export function formatApproxKm(km: number, language: AppLocale): string {
  if (!(km >= 0)) return '—'
  if (km >= 10) return formatNumber(km, language)
  const rounded = String(Math.max(0.1, Math.round(km * 10) / 10))
  return language === 'en' ? rounded : rounded.replace('.', ',')
}
