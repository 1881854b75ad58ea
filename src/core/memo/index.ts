export { memoLast } from './memoLast'
export { memoPerRecord } from './memoPerRecord'
