export { sendContactMessage, sendContactTyping, setContactMessageReaction, useContactChat } from './contactChat'
export { deleteContactThread, initContactThread, refetchThreads, useContactThreads, useShownThreads } from './threads'
