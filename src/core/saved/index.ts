export { savedChoice } from './savedChoice'
export { savedRecord } from './savedRecord'
