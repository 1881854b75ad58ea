import { API_URL } from '@/core/serviceOrigin'
import { readText } from '@/core/read'

/** The whole address of a picture or file that the service names; null for none. */
export function resolveMediaUrl(value: unknown): string | null {
  const path = readText(value)
  if (!path) return null
  if (/^https?:\/\//i.test(path)) return path
  if (path.startsWith('//')) return `https:${path}`
  return path.startsWith('/') ? API_URL + path : `${API_URL}/${path}`
}
