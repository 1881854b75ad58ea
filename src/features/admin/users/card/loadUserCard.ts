import { request, type Result } from '@/core/api'
import { type UserSession } from '@/core/query'
import { asRecord, isRecord, type JsonRecord, readId } from '@/core/read'
import { useFxRateStore } from '@/data/money'
import { getBestUserAvatarUrl } from '@/domain/profiles'

import { type AdminListing, readAdminListings } from '../../listings/adminListing'
import { type AdminUser, readAdminUser } from '../adminUser'
import { USERS_PATH } from '../useUsers'
import { type BuyerIntent, describeBuyer, describePreference } from './buyerIntent'
import { completePreference, findPreference, isPushOn, narrowsSearch } from './radarPreference'

export type UserCard = {
  user: AdminUser
  /** Newest first. */
  listings: readonly AdminListing[]
  intent: BuyerIntent
  /** The radar's current criteria; empty without a radar. */
  preference: readonly { label: string; value: string }[]
  /** The radar is on, but the response lacks its criteria. */
  lacksPreference: boolean
  /** Built from other data, because the account itself couldn't be loaded. */
  isMakeshift: boolean
}

function makeUserCard(user: AdminUser, preference: JsonRecord | null, isMakeshift: boolean): UserCard {
  const record = { ...user.record, ...(preference && { radarPreference: preference }) }
  const listings = readAdminListings(user.record.offers)
  return {
    user,
    listings: [...listings].sort((a, b) => b.createdAt - a.createdAt),
    intent: describeBuyer(record, useFxRateStore.getState().rate),
    preference: preference ? describePreference(preference) : [],
    lacksPreference: isPushOn(preference) && !narrowsSearch(preference),
    isMakeshift,
  }
}

/** Loads the card of a user from the list. Facts that the responses lack stay as in `known`. */
export async function loadUserCard(
  known: AdminUser,
  session: UserSession,
  signal: AbortSignal,
): Promise<Result<UserCard>> {
  const { id } = known
  const ask = (path: string, read: (answer: JsonRecord) => unknown) =>
    request(path, {
      token: session.token,
      signal,
      headers: { 'Cache-Control': 'no-cache' },
      read: answer => {
        const found = read(asRecord(answer))
        return isRecord(found) ? found : null
      },
    })
  const askPublic = () => ask(`/api/users/${id}/public`, answer => answer.user ?? answer)

  const [account, buyer] = await Promise.all([
    ask(`${USERS_PATH}/${id}`, answer => answer.user ?? (answer.id != null && !answer.error && answer)),
    ask(`${USERS_PATH}/${id}/buyer-profile`, answer => {
      const { buyerProfile, buyer_profile, profile, success } = answer
      return buyerProfile ?? buyer_profile ?? profile ?? (success === true && answer)
    }),
  ])
  if (!account.ok && (account.kind === 'offline' || account.kind === 'timeout')) return account

  let record: JsonRecord
  if (account.ok) {
    const person = getBestUserAvatarUrl(account.value) ? null : await askPublic()
    record = mergeRecords(known.record, account.value, person?.ok ? person.value : {})
  } else {
    const [listed, person, listings] = await Promise.all([
      ask(`${USERS_PATH}?page=1&limit=50&search=${id}`, ({ users }) =>
        Array.isArray(users) ? users.find(user => readId(asRecord(user).id) === id) : null,
      ),
      askPublic(),
      ask(`/api/mobile/v1/offers?includeAll=true&userId=${id}`, answer => answer),
    ])
    record = mergeRecords(known.record, listed.ok ? listed.value : {}, person.ok ? person.value : {})
    record.offers = listings.ok ? listings.value.offers : []
  }
  if (buyer.ok) record = mergeProfile(record, buyer.value)
  const user = readAdminUser({ ...record, id }) ?? known
  const preference = await completePreference(id, record, session, signal)
  return { ok: true, value: makeUserCard(user, preference, !account.ok) }
}

/** Merges records. Later ones take precedence, but their missing fields overwrite nothing. */
function mergeRecords(...records: readonly JsonRecord[]): JsonRecord {
  const withPicture = records.findLast(record => getBestUserAvatarUrl(record))
  const image = withPicture && getBestUserAvatarUrl(withPicture)
  const offers = records.map(record => record.offers).findLast(Array.isArray)
  const facts = records.flatMap(record => Object.entries(record)).filter(([, value]) => value != null)
  return { ...Object.fromEntries(facts), ...(image && { image, avatar: image }), offers }
}

const mergeProfile = (record: JsonRecord, profile: JsonRecord): JsonRecord => ({
  ...record,
  ...profile,
  radarPreference: record.radarPreference ?? profile.radarPreference ?? profile.radar_preference,
  offers: record.offers,
})

/** Shown until the service answers, or if it doesn't. */
export const cardOfKnownUser = (user: AdminUser): UserCard => makeUserCard(user, findPreference(user.record), true)
