import { countAct } from '../accounts/attempts'
import { type User, requireVerified } from '../accounts/store'
import { refuseBlocked, refuseOwnBlock } from '../blocks/hasBlocked'
import { id, read, text } from '../frame/fields'
import { type SentFile, withForm } from '../frame/files/form'
import { refuse } from '../frame/refusal'
import { type Routes } from '../frame/routes'
import { type Service } from '../frame/service'
import { visibleListing } from '../listings/access'
import { isOpen } from '../listings/rules'
import { findListing } from '../listings/store'
import { viewerOf } from '../listings/viewer'
import { refuseForeignFile } from '../uploads/attachedFile'
import { DEAL_FILES_BYTES, addDealFile } from './dealFiles'
import { pushAboutDeal } from './dealPush'
import { deleteDeal } from './endings'
import { describeEvent, isProposal } from './negotiation/events'
import { isReviewEcho, refuseForged } from './markers'
import { addMessage, isOtherTyping, markRead, messagesOf, noteTyping } from './messages'
import { act, negotiationOf } from './negotiation/act'
import {
  type Deal,
  addDeal,
  dealsOf,
  dealsOfOthers,
  findDeal,
  hasLeft,
  isParty,
  openDealsOn,
  otherSide,
  ownDeal,
} from './store'
import { dealForAdmin, dealForParty } from './views'

const DEALS = '/api/mobile/v1/deals'

export const dealRoutes: Routes = (route, service) => {
  const { db, clock, outbox, files } = service
  const answerFor = (user: User, deal: Deal) => dealForParty(db, deal, user, clock.now())

  /** A text, with the file that came in the same form. */
  async function write(user: User, deal: Deal, fields: Record<string, unknown>, sent: SentFile | null) {
    const { content } = read(fields, { content: text({ max: 10_000 }) })
    const other = otherSide(deal, user.id)
    refuseOwnBlock(db, user, other)
    if (hasLeft(db, deal, other)) throw refuse.conflict('Druga strona usunęła tę transakcję.')
    refuseForged(db, deal, user, content)
    refuseForeignFile(files, content)
    countAct(db, user.id, clock.now(), content)
    const file = sent && (await addDealFile(service, deal.id, sent))
    return db.transaction(() => {
      const message = addMessage(service, deal, user, content, file?.id)
      if (!isReviewEcho(content))
        pushAboutDeal(outbox, deal, {
          from: user.id,
          kind: 'DEAL_MESSAGE',
          body: `${user.name}: ${readable(content)}`,
        })
      return { message }
    })
  }

  route('user', 'POST /api/deals/init', ({ user, body }) => {
    requireVerified(user, { email: false })
    const listing = visibleListing(db, viewerOf(db, user), read(body, { offerId: id }).offerId)
    if (listing.userId === user.id) throw refuse.invalid('To Twoja oferta: nie możesz jej negocjować.')
    const open = openDealsOn(db, listing.id).find(({ buyerId }) => buyerId === user.id)
    if (open) return { deal: answerFor(user, open) }
    if (!isOpen(listing, clock.now())) throw refuse.conflict('Ta oferta nie przyjmuje nowych propozycji.')
    refuseBlocked(db, user, listing.userId)
    countAct(db, user.id, clock.now())
    return { deal: answerFor(user, addDeal(db, listing, user.id, clock.now())) }
  })

  route('user', `GET ${DEALS}`, ({ user }) => {
    const own = dealsOf(db, user.id).map(deal => answerFor(user, deal))
    const others = user.role === 'ADMIN' ? dealsOfOthers(db, user.id).map(deal => dealForAdmin(db, deal)) : []
    return { deals: [...own, ...others] }
  })

  route('user', `GET ${DEALS}/:dealId/messages`, ({ user, ids, query, request }) => {
    const deal = ownDeal(db, user, ids.dealId, { adminsToo: true })
    // Only the open chat asks like this; lists read the same path, and must not clear the counter.
    const isWhole = query.t !== undefined
    if (isWhole && request.headers['cache-control']?.includes('no-cache')) markRead(db, deal, user.id)
    return {
      // Other people's proposals must not count in an administrator's badge.
      messages: isWhole || isParty(deal, user.id) ? messagesOf(db, deal.id) : [],
      negotiation: negotiationOf(db, deal, user.id),
      isTyping: isOtherTyping(db, deal, user.id, clock.now()),
    }
  })

  route.async(
    'user',
    `POST ${DEALS}/:dealId/messages`,
    async ({ user, ids, body, request }) => {
      const deal = ownDeal(db, user, ids.dealId)
      if (!request.isMultipart()) return write(user, deal, body, null)
      const sender = { request, user, maxFileBytes: DEAL_FILES_BYTES }
      return withForm(files, sender, ({ fields, file }) => write(user, deal, fields, file))
    },
    { status: 201 },
  )

  route('user', `POST ${DEALS}/:dealId/typing`, ({ user, ids }) => {
    noteTyping(db, ownDeal(db, user, ids.dealId), user.id, clock.now())
    return {}
  })

  route('user', `POST ${DEALS}/:dealId/actions`, ({ user, ids, body }) => {
    const deal = ownDeal(db, user, ids.dealId)
    if (body.type === 'BID_PROPOSE' || body.type === 'APPOINTMENT_PROPOSE') requireProposable(service, user, deal)
    const { event, message } = act(service, user, deal, body)
    countAct(db, user.id, clock.now(), message.content)
    pushAboutDeal(outbox, deal, {
      from: user.id,
      kind: 'DEAL_EVENT',
      body: `${user.name}: ${describeEvent(event)}`,
      isProposal: isProposal(event),
    })
    return { deal: answerFor(user, findDeal(db, deal.id)!), message }
  })

  route.async('user', `DELETE ${DEALS}/:dealId`, async ({ user, ids }) => {
    await files.remove(db.transaction(() => deleteDeal(service, user, ownDeal(db, user, ids.dealId))))
    return {}
  })
}

/** A first price or date needs a verified phone, and a listing that has not ended. */
function requireProposable({ db, clock }: Service, user: User, { listingId }: Deal): void {
  requireVerified(user, { email: false })
  const listing = listingId && findListing(db, listingId)
  if (!listing || !(isOpen(listing, clock.now()) || listing.state === 'RESERVED'))
    throw refuse.conflict('Ta oferta jest zamknięta.')
}

/** What a notification shows of a message: a file is named by its marker and data. */
const readable = (content: string) =>
  content
    .split(/\[\[deal_attachment\]\]/i, 1)[0]!
    .trimEnd()
    .slice(0, 200) || 'Załącznik'
