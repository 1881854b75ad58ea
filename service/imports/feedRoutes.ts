import { PassThrough } from 'node:stream'

import { type UserRow, findUser, isEmailVerified, isPhoneVerified } from '../accounts/store'
import { httpErrors } from '../lib/httpErrors'
import { untranslated } from '../lib/i18n/say'
import { type Routes } from '../lib/routes'
import { type Service } from '../lib/service'
import { arrayOf, id, integer, isRecord, oneOf, read, record, text, withDefault } from '../lib/validation'
import { commission } from '../listings/writing/facts'
import { feed, findByPortalUrl, findImportedListing, toFeedEntry } from './feed'
import { type Batch, type OnImportEvent, createFeedImporter } from './feedImport'

const PATH = '/api/mobile/v1/admin/kei-amer'

const MAX_AT_ONCE = 25

export const feedRoutes: Routes = (route, service, app) => {
  const { db, clock, files } = service
  const closing = new AbortController()
  app.addHook('preClose', async () => closing.abort())
  const importer = createFeedImporter(service, closing.signal)

  // The feed is generated here, so there is no session to open.
  route('admin', [`GET ${PATH}/session`, `POST ${PATH}/session`], () => ({
    loggedIn: true,
    message: `Przykładowe ogłoszenia z Warszawy: ${feed.length}.`,
  }))

  route('admin', `GET ${PATH}/preview`, ({ query, origin }) => {
    const { propertyKind, transactionKind, page, pageSize } = read(query, {
      propertyKind: oneOf(['apartment', 'house']),
      transactionKind: withDefault(oneOf(['sale', 'rent']), 'sale'),
      page: withDefault(integer({ min: 1 }), 1),
      pageSize: withDefault(integer({ min: 1, max: 50 }), 20),
    })
    const found = feed
      .filter(({ propertyType }) => propertyType === (propertyKind === 'house' ? 'HOUSE' : 'FLAT'))
      .filter(({ transactionType }) => transactionType === (transactionKind === 'rent' ? 'RENT' : 'SELL'))
      .filter(listing => query.selectionPool !== '1' || findImportedListing(db, listing) === null)
    return {
      listings: found
        .slice((page - 1) * pageSize, page * pageSize)
        .map(listing => toFeedEntry(db, listing, origin, clock.now())),
      page,
      hasNextPage: found.length > page * pageSize,
      message: `Znaleziono ogłoszeń: ${found.length}.`,
    }
  })

  route('admin', `GET ${PATH}/peek`, ({ query, origin }) => {
    const { images, endsWithPlan } = requireListing(query.portalUrl, origin)
    return { lastImageUrl: origin + images.at(-1), suggestedFloorPlan: endsWithPlan, imageCount: images.length }
  })

  route.async('admin', `GET ${PATH}/peek-image`, async ({ query, origin, reply }) => {
    const { images } = requireListing(query.portalUrl, origin)
    const file = await files.find(images.at(-1)!)
    reply.type(file!.mimeType).sendFile(file!.name, file!.folder, { contentType: false })
  })

  route.async('admin', `POST ${PATH}/export-stream`, async ({ user, body, origin, reply }) => {
    const batch = readBatch(service, user, body, origin)
    const events = new PassThrough()
    const tell: OnImportEvent = event => events.write(`data: ${JSON.stringify(event)}\n\n`)
    void importer
      .start(batch, tell)
      .catch(() => {})
      .finally(() => events.end())
    reply.type('text/event-stream').header('Cache-Control', 'no-store').send(events)
  })

  route.async('admin', `POST ${PATH}/export-latest`, async ({ user, body, origin }) => {
    const batch = readBatch(service, user, body, origin)
    return importer.resume(batch) ?? importer.start(batch, () => {})
  })
}

function requireListing(portalUrl: string | undefined, origin: string) {
  const listing = findByPortalUrl(portalUrl ?? '', origin)
  if (!listing) throw httpErrors.invalid(untranslated('Tego ogłoszenia nie ma na liście do importu.'))
  return listing
}

function readBatch({ db }: Service, administrator: UserRow, body: Record<string, unknown>, origin: string): Batch {
  const { targetUserId, agentCommissionPercent, selections } = read(body, {
    targetUserId: id,
    agentCommissionPercent: commission,
    selections: arrayOf(record({ portalUrl: text() }), { min: 1, max: MAX_AT_ONCE }),
  })
  const owner = findUser(db, targetUserId)
  if (!owner) throw httpErrors.invalid(untranslated(`Nie ma użytkownika o numerze ${targetUserId}.`))
  if (owner.isSuspended) throw httpErrors.invalid(untranslated('Wybrane konto jest zablokowane.'))
  if (!isPhoneVerified(owner) || !isEmailVerified(owner))
    throw httpErrors.invalid(untranslated('Wybrane konto nie ma potwierdzonego telefonu i adresu e-mail.'))
  const isPlan = isRecord(body.floorPlanOverrides) ? body.floorPlanOverrides : {}
  return {
    owner,
    administratorId: administrator.id,
    agentCommissionPercent,
    origin,
    selections: selections.map(({ portalUrl }) => {
      const listing = requireListing(portalUrl, origin)
      return { listing, lastIsPlan: Boolean(isPlan[portalUrl] ?? listing.endsWithPlan) }
    }),
  }
}
