export { type DateForm, formatDate } from './dates'
export { readWarsawClock, toWarsawClock } from './warsawClock'
