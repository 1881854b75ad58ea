export { sendContactMessage, sendContactTyping, setContactMessageReaction, useContactChat } from './contactChat'
export { deleteContactThread, initContactThread, reloadThreads, useContactThreads, useShownThreads } from './threads'
