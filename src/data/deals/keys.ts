export const DEALS_PATH = '/api/mobile/v1/deals'

export const dealsKey = ['deals']
/** Read by the open chat alone. */
export const dealChatKey = (dealId: number) => ['dealChat', dealId]
export const dealMessagesKey = (dealId: number) => ['dealMessages', dealId]
