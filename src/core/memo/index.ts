export { memoizeOne } from './memoizeOne'
export { memoizeWeak } from './memoizeWeak'
