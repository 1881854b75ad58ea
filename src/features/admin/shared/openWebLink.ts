import { links } from '@/platform/links'

/**
 * Opens a page that somebody outside has named. Nothing else than a page: the system would start other apps for it. False
 * when nothing opened.
 */
export const openWebLink = async (address: string): Promise<boolean> =>
  /^https?:\/\//i.test(address.trim()) && links.open(address.trim())
