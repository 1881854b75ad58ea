import { lazyPiece } from '@/ui'

export { renewAdminQueues, useAdminAttention } from './queues'

/** In the profile of an administrator: the way into the console. */
export const AdminSection = lazyPiece(async () => (await import('./AdminSection')).AdminSection)
