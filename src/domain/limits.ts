// Forms stop people at these limits, and the service refuses what goes beyond.

/** For all files of one deal together. */
export const DEAL_ROOM_FILES_LIMIT_BYTES = 50 * 1024 * 1024
export const MAX_DIRECT_MESSAGE_LENGTH = 5000
export const MAX_REPORT_DETAILS_LENGTH = 500
/** Open houses and auctions. */
export const MAX_EVENT_TITLE_LENGTH = 200
export const MAX_EVENT_DESCRIPTION_LENGTH = 5000
/** Bookable slots of one open house. */
export const MAX_OPEN_HOUSE_SLOTS = 48
