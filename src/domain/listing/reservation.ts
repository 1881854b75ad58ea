/**
 * An update with the status "PENDING" reserves the home for a buyer. The editor only sends back the status that it has
 * read: this field, which nothing else sends, tells the service not to reserve.
 */
export const EDITOR_MARK = 'hideExactAddress'
