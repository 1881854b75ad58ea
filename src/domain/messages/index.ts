export * from './contactAttachments'
export * from './contactMessage'
export * from './contactThread'
export * from './reactions'
