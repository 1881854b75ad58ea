import { readText } from '@/core/read'
import { API_URL } from '@/core/serviceOrigin'

/** Absolute URL of a file that the service names; null if there is none. */
export function resolveMediaUrl(value: unknown): string | null {
  const path = readText(value)
  if (!path) return null
  if (/^https?:\/\//i.test(path)) return path
  if (path.startsWith('//')) return `https:${path}`
  return path.startsWith('/') ? API_URL + path : `${API_URL}/${path}`
}
