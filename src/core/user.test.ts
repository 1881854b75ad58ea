/*
 * Checks how a service record becomes a user, and how later records and flags stored on the device
 * alter that user. The merging tests pass both the normalized user and the raw record, because
 * only the raw one shows which fields the service left out.
 */
import { fakeStorage } from '@/platform/storage/fake'

import {
  hydrateWithLocalFlags,
  normalizeUser,
  persistLocalEmailVerified,
  persistLocalPhoneVerified,
  preservePhoneIfMissingFromApi,
  preserveVerificationFlags,
  type User,
  withFormattedPhone,
} from './user'

/**
 * The `!` holds as long as the id is above 0; a record may bring its own id, which replaces 7.
 */
const read = (record: object) => normalizeUser({ id: 7, ...record })!

// " Jan" splits into an empty first name and "Jan", so the placeholder takes the first place. A
// phone flag must be exactly true, so 1 doesn't count. A numeric `emailVerifiedAt` proves the
// verification but isn't kept as a date. `isVerified` speaks for the email alone, and gives way to
// an explicit false.
test.each<[object, Partial<User>]>([
  [{ name: 'Anna Maria Nowak' }, { firstName: 'Anna', lastName: 'Maria Nowak' }],
  [{ name: ' Jan' }, { firstName: 'Użytkownik', lastName: 'Jan' }],
  [
    { name: '', contactName: 'Ewa' },
    { firstName: 'Ewa', lastName: '' },
  ],
  [{}, { firstName: 'Użytkownik', lastName: '', phone: 'Brak numeru', avatar: null, pendingEmail: null }],
  [{ phone: 'null', contactPhone: '+48500600700' }, { phone: '+48500600700' }],
  [{ image: '', avatar: '/uploads/a.jpg' }, { avatar: '/uploads/a.jpg' }],
  [{ phoneVerifiedAt: '2026-01-01' }, { isVerifiedPhone: true }],
  [{ phoneVerifiedAt: '  ', smsVerified: 1 }, { isVerifiedPhone: false }],
  [{ emailVerifiedAt: 1767225600 }, { isEmailVerified: true, emailVerifiedAt: null }],
  [{ isVerified: true }, { isEmailVerified: true, isVerifiedPhone: false }],
  [{ isVerified: true, emailVerified: false }, { isEmailVerified: false }],
  [
    { pendingEmail: ' a@b.pl ', identityNameLocked: true },
    { pendingEmail: 'a@b.pl', profileNameLocked: true },
  ],
])('normalizeUser reads the record %j as %j', (record, expected) => {
  expect(read(record)).toMatchObject(expected)
})

test('normalizeUser returns null without an id, and leaves a stored user unchanged', () => {
  // A missing id becomes NaN, which fails `id > 0` just as 0 does.
  expect([null, [], {}, { id: 0 }].map(normalizeUser)).toEqual([null, null, null, null])
  const user = read({ name: 'Jan Lis', phone: '500600700', emailVerifiedAt: 5, smsVerified: true, isPartner: true })
  // A second pass must change nothing. The 5 in `emailVerifiedAt` became null in the first, so the
  // email stays verified only through the derived `isEmailVerified`.
  expect(normalizeUser(JSON.parse(JSON.stringify(user)))).toEqual(user)
})

test('keeps the known phone and verifications unless a new record contains them', async () => {
  const held = await withFormattedPhone(
    read({ phone: '500600700', phoneVerified: true, emailVerifiedAt: '2026-01-01' }),
  )
  const update = (record: object) => {
    const raw = { id: 7, ...record }
    const user = preservePhoneIfMissingFromApi(preserveVerificationFlags(read(raw), held, raw), held, raw)
    return withFormattedPhone(user, held)
  }
  const { phone, isVerifiedPhone, isEmailVerified, emailVerifiedAt } = held
  expect(phone).toBe('+48 500 600 700')
  expect(await update({ phone: '+48500600700' })).toMatchObject({ phone })
  // An empty record mentions nothing, so phone, flags and date all come from `held`.
  expect(await update({})).toMatchObject({ phone, isVerifiedPhone, isEmailVerified, emailVerifiedAt })
  // Null and false count as mentioned, because the check is whether the name is in the record.
  // Both verifications are therefore withdrawn.
  expect(await update({ phone: '+48501600700', phoneVerifiedAt: null, emailVerified: false })).toMatchObject({
    phone: '+48 501 600 700',
    isVerifiedPhone: false,
    isEmailVerified: false,
  })
})

test('a verification on this device counts until its flag is removed', async () => {
  await persistLocalPhoneVerified(7, true)
  await persistLocalEmailVerified(7, true)
  const verified = await hydrateWithLocalFlags(read({}))
  expect(verified).toMatchObject({ isVerifiedPhone: true, isEmailVerified: true })
  // No date is known here, so the current time is filled in.
  expect(verified.emailVerifiedAt).toEqual(expect.any(String))
  // The keys contain the user id, so the flags of user 7 don't reach user 8.
  expect(await hydrateWithLocalFlags(read({ id: 8 }))).toMatchObject({ isVerifiedPhone: false })

  await persistLocalPhoneVerified(7, false)
  expect(await hydrateWithLocalFlags(read({}))).toMatchObject({ isVerifiedPhone: false, isEmailVerified: true })
})

test('administrators always count as verified, and the device stores that', async () => {
  const admin = await hydrateWithLocalFlags(read({ role: 'admin' }))
  expect(admin).toMatchObject({ isVerifiedPhone: true, isEmailVerified: true })
  // `hydrateWithLocalFlags` doesn't await these writes; the test relies on the fake having stored
  // them by the time it returns.
  expect(fakeStorage.values).toEqual({ '@brontavi_phone_verified_7': '1', '@brontavi_email_verified_7': '1' })
})
