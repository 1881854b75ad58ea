export { ContactChatScreen } from './chat/ContactChatScreen'
