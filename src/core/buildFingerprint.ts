import { settings } from '@/settings'

/** Git commit of this build. */
export const EMBEDDED_BUILD_GIT_SHA = settings.commitHash

export const RELEASE_BUILD_FINGERPRINT = `BRV_RELEASE_FP_${EMBEDDED_BUILD_GIT_SHA}`
