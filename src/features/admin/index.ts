import { lazyWithPreload } from '@/ui'

export { refetchAdminQueues, useAdminAttention } from './queues'

/** Entry to the console, in an administrator's profile. */
export const AdminSection = lazyWithPreload(async () => (await import('./AdminSection')).AdminSection)
