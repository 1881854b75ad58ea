import { settings } from '@/settings'

/** The one address where users get help. */
export const BRONTAVI_CONTACT_EMAIL = settings.supportEmail

/** Opens a new mail to the support. */
export const mailtoBrontaviSubject = (subject: string) =>
  `mailto:${BRONTAVI_CONTACT_EMAIL}?subject=${encodeURIComponent(subject)}`
