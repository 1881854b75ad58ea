/**
 * A record with the status "PENDING" reserves the home for a buyer. The editor only repeats the status that it has found:
 * by this field, which it alone sends, the service knows that nobody is meant.
 */
export const EDITOR_MARK = 'hideExactAddress'
