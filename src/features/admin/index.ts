import { lazyWithPreload } from '@/ui'

export { refetchAdminQueues, useAdminAttention } from './queues'

/** In the profile of an administrator: the way into the console. */
export const AdminSection = lazyWithPreload(async () => (await import('./AdminSection')).AdminSection)
