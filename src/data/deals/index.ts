export { postDealroomTextMessage, reloadDeal, sendDealAction, sendDealTyping, useDealChat } from './dealChat'
export { useDealMessages } from './dealMessages'
export { openDeal, reloadDeals, sumUnread, useDeals, useShownDeals } from './deals'
export { useNegotiation } from './useNegotiation'
