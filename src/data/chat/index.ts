export { keepChat } from './keepChat'
export { noteTyping } from './noteTyping'
export { nextLocalId, sendAtOnce } from './sendAtOnce'
