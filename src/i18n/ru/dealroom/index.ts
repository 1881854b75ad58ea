import { activityLine } from './activityLine'
import { chat } from './chat'
import { dealList } from './dealList'
import { negotiation } from './negotiation'

export const dealroom = { ...dealList, activityLine, chat, ...negotiation }
