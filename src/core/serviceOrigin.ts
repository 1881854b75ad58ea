import { settings } from '@/settings'

/** Every path of the service is appended to it. */
export const API_URL: string = settings.serviceOrigin
