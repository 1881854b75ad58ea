export const DEALS_PATH = '/api/mobile/v1/deals'

export const dealsKey = ['deals']
/** Only for the open chat; everything else reads `dealMessagesKey`. */
export const dealChatKey = (dealId: number) => ['dealChat', dealId]
export const dealMessagesKey = (dealId: number) => ['dealMessages', dealId]
