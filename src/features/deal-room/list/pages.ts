export { DealroomListScreen } from './DealroomListScreen'
