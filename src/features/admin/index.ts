export { refreshAdminAttentionBadgeCounts } from './adminAttention'
