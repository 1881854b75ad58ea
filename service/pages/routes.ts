import { resolve } from 'node:path'

import fastifyStatic from '@fastify/static'
import { type FastifyReply, type FastifyRequest } from 'fastify'

import { type FeedListing, addressOf, feed } from '../imports/feed'
import { type Routes, originOf } from '../lib/routes'
import { type ScheduledJob } from '../lib/service'
import { toOffer } from '../listings/offer'
import { isOpen } from '../listings/rules'
import { findListing } from '../listings/store'
import { guest } from '../listings/viewer'
import { CONTENT_POLICY, escapeHtml, page } from './html'
import { listingPage, showListing } from './listingPage'
import { administrationPage, missingPage, privacyPage, termsPage } from './texts'

const KEPT_VISITS = 100_000

export const deleteOldVisits: ScheduledJob = ({ db }) => {
  db.run('DELETE FROM pageVisits WHERE id <= (SELECT max(id) FROM pageVisits) - ?', KEPT_VISITS)
}

/** Prevents clickjacking of the web app. */
const NO_FRAMES = ['Content-Security-Policy', "frame-ancestors 'none'"] as const

/** Matches file names with a content hash, which can be cached forever. */
const HAS_HASH = /[-.][0-9a-f]{32}\b/

const LOCAL_ADDRESS = /^(::1|f[cd]|fe80|(::ffff:)?(127|10|192\.168|172\.(1[6-9]|2\d|3[01]))\.)/i
/** User-assigned code in ISO 3166, commonly used for "unknown". */
const UNKNOWN_COUNTRY = 'ZZ'

export const pageRoutes: Routes = (_route, service, app) => {
  const { db, clock, settings } = service
  const hasWebBuild = settings.webDir !== ''

  function countVisit({ ip, url }: FastifyRequest): void {
    const country = LOCAL_ADDRESS.test(ip) ? 'PL' : UNKNOWN_COUNTRY
    db.readTransaction(() =>
      db.insert('pageVisits', { createdAt: clock.now(), ip, path: url.split('?')[0] ?? '/', country }),
    )
  }

  const addPage = (path: string, content: (request: FastifyRequest, reply: FastifyReply) => string) =>
    app.get(path, async (request, reply) => {
      countVisit(request)
      return reply
        .type('text/html; charset=utf-8')
        .header('Content-Security-Policy', CONTENT_POLICY)
        .send(content(request, reply))
    })

  addPage('/regulamin', () => termsPage)
  addPage('/polityka-prywatnosci', () => privacyPage)
  addPage('/centrala', (request, reply) => {
    const { zrodlo } = request.query as { zrodlo?: string }
    if (!zrodlo) return administrationPage
    const source = feed.find(({ keiId }) => keiId === zrodlo)
    if (source) return sourcePage(source)
    reply.code(404)
    return missingPage(hasWebBuild)
  })
  addPage('/o/:id', (request, reply) => {
    const { id } = request.params as { id: string }
    const listing = /^\d{1,15}$/.test(id) ? findListing(db, Number(id)) : undefined
    if (listing && isOpen(listing, clock.now()))
      return listingPage(toOffer(listing, guest, clock.now()), originOf(request, service), hasWebBuild)
    reply.code(404)
    return missingPage(hasWebBuild)
  })

  if (settings.webDir) {
    const root = resolve(settings.webDir)
    app.register(fastifyStatic, {
      root,
      decorateReply: false,
      index: false,
      dotfiles: 'ignore',
      preCompressed: true,
      cacheControl: false,
      setHeaders: (response, path) => {
        response.setHeader(...NO_FRAMES)
        response.setHeader('Vary', 'Accept-Encoding')
        response.setHeader('Cache-Control', HAS_HASH.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache')
      },
    })
    app.get('/', async (request, reply) => {
      countVisit(request)
      return reply.header(...NO_FRAMES).sendFile('index.html', root)
    })
  }
}

/** The sample source page of a listing from the import feed. */
const sourcePage = (listing: FeedListing) =>
  page(
    listing.title,
    `${showListing(listing, addressOf(listing))}
<p class="quiet">Przykładowe ogłoszenie źródłowe ${escapeHtml(listing.keiId)}.</p>`,
  )
