export { useTargetRouting } from './useTargetRouting'
