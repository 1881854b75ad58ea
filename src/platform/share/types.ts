export type ShareContent = { title: string; message: string }

/** Opens the share sheet. A device without one takes the message to the clipboard. Never rejects. */
export type Share = (content: ShareContent) => Promise<'shared' | 'dismissed' | 'copied' | 'unavailable'>
