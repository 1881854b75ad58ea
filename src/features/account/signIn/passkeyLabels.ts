import { type Translate } from '@/core/i18n'

export const authPasskeyButtonLabel = (t: Translate) => t('auth.passkeyAndroid')
export const profilePasskeyActiveLabel = (t: Translate) => t('profile.security.passkeyActiveAndroid')
export const profilePasskeyInactiveLabel = (t: Translate) => t('profile.security.passkeyInactiveAndroid')
