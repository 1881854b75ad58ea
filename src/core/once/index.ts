export { makeOnce } from './makeOnce'
export { oncePerRecord } from './oncePerRecord'
