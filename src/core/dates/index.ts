export { type DateForm, formatDate } from './dates'
export { readWarsawClock } from './warsawClock'
