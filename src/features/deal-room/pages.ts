export { DealroomChatScreen } from './chat/DealroomChatScreen'
