import { limitActions, limitPublications } from '../../accounts/rateLimits'
import { type UserRow, requireVerified } from '../../accounts/store'
import { type Call, type Routes } from '../../lib/routes'
import { isoOrNull } from '../../lib/time'
import { flag, id, nullable, oneOf, read, text, withDefault } from '../../lib/validation'
import { ownListing, visibleListing } from '../access'
import { submitLegalCheck } from '../legalCheck'
import { republishListing } from '../lifecycle'
import { toOffer } from '../offer'
import { privateNote, writePrivateNote } from '../privateNote'
import { isOpen } from '../rules'
import { type ListingRow, filesOf } from '../store'
import { viewerOf } from '../viewer'
import { createListing } from './create'
import { LOCALES, describe } from './describe'
import { updateListing } from './update'

export const listingWriteRoutes: Routes = (route, service) => {
  const { db, clock, files } = service
  const offerFor = (user: UserRow, listing: ListingRow) => toOffer(listing, viewerOf(db, user), clock.now())

  route(
    'user',
    'POST /api/mobile/v1/offers',
    ({ user, body }) => {
      requireVerified(user, { email: true })
      limitPublications(db, user.id, clock.now())
      const { activateOnCreate } = read(body, { activateOnCreate: withDefault(flag, false) })
      return { offer: offerFor(user, createListing(service, user, body, { publish: activateOnCreate })) }
    },
    { status: 201 },
  )

  const update = async ({ user, body, keepAnswer }: Call<string, UserRow>, listingId: number) => {
    const { before, after, answer } = db.transaction(() => {
      const before = ownListing(db, user, listingId, { adminsToo: true })
      limitActions(db, user.id, clock.now())
      const after = updateListing(service, before, body)
      return { before, after, answer: keepAnswer({ offer: offerFor(user, after) }) }
    })
    await files.remove(filesOf(before).filter(file => !filesOf(after).includes(file)))
    return answer
  }
  const wholeRecord = { ignoresForeignUserId: true }
  route.async(
    'user',
    ['PATCH /api/mobile/v1/offers/:id', 'PUT /api/mobile/v1/offers/:id'],
    call => update(call, call.ids.id),
    wholeRecord,
  )
  route.async('user', 'PUT /api/mobile/v1/offers', call => update(call, read(call.body, { id }).id), wholeRecord)

  route('user', 'POST /api/mobile/v1/offers/:id/activate', ({ user, ids, body }) => {
    const own = ownListing(db, user, ids.id)
    requireVerified(user, { email: true })
    limitPublications(db, user.id, clock.now())
    const { saleFellThrough } = read(body, { saleFellThrough: withDefault(flag, false) })
    const listing = republishListing(service, own, { saleFellThrough })
    return { offer: offerFor(user, listing), publication: { endsAt: isoOrNull(listing.expiresAt) } }
  })

  route('guest', 'POST /api/mobile/v1/offers/:id/view', ({ user, ids }) => {
    const listing = visibleListing(db, viewerOf(db, user), ids.id)
    const counts = isOpen(listing, clock.now()) && listing.userId !== user?.id
    if (counts) db.update('listings', listing.id, { views: listing.views + 1 })
    return { views: listing.views + Number(counts) }
  })

  route('user', 'POST /api/mobile/v1/offers/:id/legal-verification/submit', ({ user, ids, body }) =>
    submitLegalCheck(service, ownListing(db, user, ids.id), body),
  )

  route('user', 'POST /api/mobile/v1/offers/:id/private-note', ({ user, ids, body }) => {
    const listing = ownListing(db, user, ids.id)
    writePrivateNote(db, listing.id, read(body, { userNote: nullable(text()) }).userNote)
    return { note: privateNote(db, listing.id) }
  })

  route('user', 'POST /api/mobile/v1/offers/description/generate', ({ body }) => ({
    description: describe(body, read(body, { locale: withDefault(oneOf(LOCALES), 'pl') }).locale),
  }))
}
