export type ShareContent = { title: string; message: string }

/** Opens the share sheet, or copies the message to the clipboard on devices without one. Never rejects. */
export type Share = (content: ShareContent) => Promise<'shared' | 'dismissed' | 'copied' | 'unavailable'>
