import { links } from '@/platform/links'

/**
 * Opens a web page whose address comes from outside. Other URL schemes are ignored, because they could start other
 * apps. Returns false if nothing has opened.
 */
export const openWebLink = async (address: string): Promise<boolean> =>
  /^https?:\/\//i.test(address.trim()) && links.open(address.trim())
