import { settings } from '@/settings'

/** Email address of the support. */
export const BRONTAVI_CONTACT_EMAIL = settings.supportEmail

/** Link that opens a new email to the support. */
export const mailtoBrontaviSubject = (subject: string) =>
  `mailto:${BRONTAVI_CONTACT_EMAIL}?subject=${encodeURIComponent(subject)}`
