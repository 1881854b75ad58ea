import { activityLine } from './activityLine'
import { chat } from './chat'
import { dealList } from './dealList'
import { negotiation } from './negotiation'
import { visit } from './visit'

export const dealroom = { ...dealList, activityLine, chat, ...negotiation, visit }
