// The service rejects whatever exceeds these limits, so forms enforce them, too.

/** For all files of one deal together. */
export const DEAL_ROOM_FILES_LIMIT_BYTES = 50 * 1024 * 1024
export const MAX_DIRECT_MESSAGE_LENGTH = 5000
export const MAX_REPORT_DETAILS_LENGTH = 500
/** For open houses and auctions. */
export const MAX_EVENT_TITLE_LENGTH = 200
export const MAX_EVENT_DESCRIPTION_LENGTH = 5000
/** Bookable slots of one open house. */
export const MAX_OPEN_HOUSE_SLOTS = 48
