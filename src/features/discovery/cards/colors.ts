/** The screen's accent. */
export const GOLD = '#D4AF37'
/** Likes, matches and falling prices. */
export const GREEN = '#32D74B'
export const RED = '#FF3B30'
