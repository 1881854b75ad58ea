import { type User } from '@/core/user'

export type Verification = 'phone' | 'email'

type Verified = Pick<User, 'isVerifiedPhone' | 'isEmailVerified'>

/** What the user still has to verify. Negotiating needs only the phone, publishing both. */
export const missingVerifications = (
  user: Verified | null,
  needed: readonly Verification[] = ['phone', 'email'],
): Verification[] => needed.filter(kind => !(kind === 'phone' ? user?.isVerifiedPhone : user?.isEmailVerified))
