export { keepChat } from './keepChat'
export { noteTyping } from './noteTyping'
export { sendText } from './sendText'
