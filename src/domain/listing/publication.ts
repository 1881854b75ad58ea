/** How long a published listing stays on the market. Its events must end within that time. */
export const PUBLICATION_DAYS = 30
export const PUBLICATION_MS = PUBLICATION_DAYS * 24 * 60 * 60 * 1000
