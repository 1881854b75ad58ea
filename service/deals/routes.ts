/*
 * Connects deals to the HTTP API. Routes for an existing deal load it through `ownDeal`, which
 * turns away strangers before anything is read or changed. Chat messages go through `write`, while
 * proposals and answers go through `applyDealAction`, which posts its own chat message. Both paths
 * then hand the news for the other side to `pushAboutDeal`. Parties get a deal as seen by
 * themselves, so the same row can yield different answers.
 */
import { truncate } from '@/core/read'
import { isAppNote } from '@/domain/deals/messages/appNotes'
import { DEAL_ROOM_FILES_LIMIT_BYTES } from '@/domain/limits'

import { limitActions } from '../accounts/rateLimits'
import { type UserRow, requireVerified } from '../accounts/store'
import { requireNotBlocked } from '../blocks/hasBlocked'
import { type SentFile, withForm } from '../lib/files/form'
import { httpErrors } from '../lib/httpErrors'
import { mapSafely } from '../lib/records'
import { newMessages } from '../lib/responses/newMessages'
import { type Call, type Routes } from '../lib/routes'
import { type Service } from '../lib/service'
import { id, read, text } from '../lib/validation'
import { visibleListing } from '../listings/access'
import { isOpen, isReservedFor } from '../listings/rules'
import { findListing } from '../listings/store'
import { viewerOf } from '../listings/viewer'
import { requireStoredFile } from '../uploads/attachedFile'
import { addDealFile } from './dealFiles'
import { pushAboutDeal } from './dealPush'
import { deleteDeal } from './endings'
import { isReviewEcho, requireNoForgedMarker } from './markers'
import {
  addMessage,
  chatVersion,
  findReviewEcho,
  isOtherTyping,
  markRead,
  messagesOf,
  recordTyping,
  requireReachablePeer,
} from './messages'
import { applyDealAction, negotiationOf, requireAvailableHome } from './negotiation/applyDealAction'
import { describeEvent, isProposal } from './negotiation/events'
import { type DealRow, addDeal, dealsOf, dealsOfOthers, findDeal, isParty, openDealsOn, ownDeal } from './store'
import { type Reader, dealForAdmin, dealForParty } from './views'

const DEALS = '/api/mobile/v1/deals'

export const dealRoutes: Routes = (route, service) => {
  const { db, clock, outbox, files } = service
  const answerFor = (reader: Reader, deal: DealRow) => dealForParty(db, deal, reader, clock.now())

  /** Sends a message, with the file from the same form if there is one. */
  async function write(
    { user, keepAnswer }: Call<string, UserRow>,
    deal: DealRow,
    fields: Record<string, unknown>,
    sent: SentFile | null,
  ) {
    const { content } = read(fields, { content: text({ max: 10_000 }) })
    // These checks come before the insert, so a refused message leaves no trace in the chat. The
    // rate limit is last and is reached only by messages that passed the others.
    requireReachablePeer(db, user, deal)
    requireNoForgedMarker(db, deal, user, content)
    requireStoredFile(files, content)
    limitActions(db, user.id, clock.now(), content)
    const add = (fileId?: number) => {
      // Apps repeat in the chat what the service has already announced.
      const isAnnounced = isReviewEcho(content) || isAppNote(content)
      // A review is already in the chat when the app repeats it, so the existing message is
      // returned instead of a second one. If none is found, the text is added like any other, but
      // still without a notification.
      const echo = isReviewEcho(content) ? findReviewEcho(db, deal, user) : undefined
      const message = echo ?? addMessage(service, deal, user, content, fileId)
      if (!isAnnounced)
        pushAboutDeal(outbox, deal, {
          from: user.id,
          kind: 'DEAL_MESSAGE',
          body: `${user.name}: ${readable(content)}`,
        })
      // Called inside `add`, so for a message without a file it shares the transaction with the
      // insert.
      return keepAnswer({ message })
    }
    // With a file, `add` has to wait for the file's id, which links the message to it.
    return sent ? addDealFile(service, deal.id, sent, file => add(file.id)) : db.transaction(add)
  }

  route('user', 'POST /api/deals/init', ({ user, body, say }) => {
    requireVerified(user, { email: false })
    const listing = visibleListing(db, viewerOf(db, user), read(body, { offerId: id }).offerId)
    // A deal with oneself would have the same user as buyer and seller, and `otherSide` couldn't
    // tell them apart.
    if (listing.userId === user.id) throw httpErrors.invalid('To Twoja oferta: nie możesz jej negocjować.')
    // Starting twice leads to the same deal. This comes before the check of the listing, so a
    // buyer gets back to a running negotiation even if the listing takes no new ones. A deal that
    // has ended doesn't count, and a new one can follow it.
    const open = openDealsOn(db, listing.id).find(({ buyerId }) => buyerId === user.id)
    if (open) return { deal: answerFor({ user, say }, open) }
    if (!isOpen(listing, clock.now())) throw httpErrors.conflict('Ta oferta nie przyjmuje nowych propozycji.')
    requireNotBlocked(db, user, listing.userId)
    limitActions(db, user.id, clock.now())
    return { deal: answerFor({ user, say }, addDeal(db, listing, user.id, clock.now())) }
  })

  route('user', `GET ${DEALS}`, ({ user, say }) => {
    const own = mapSafely('deal', dealsOf(db, user.id), deal => answerFor({ user, say }, deal))
    // `dealsOfOthers` leaves out the administrator's own deals, so none is listed twice.
    const foreign = user.role === 'ADMIN' ? dealsOfOthers(db, user.id) : []
    const others = mapSafely('deal', foreign, deal => dealForAdmin(db, deal))
    return { deals: [...own, ...others] }
  })

  route('user', `GET ${DEALS}/:dealId/messages`, ({ user, ids, query, request, say }) => {
    // Administrators may read any chat here. The routes that write call `ownDeal` without this
    // option.
    const deal = ownDeal(db, user, ids.dealId, { adminsToo: true })
    // Only an open chat sends `t` and `no-cache`. Lists use the same path and mustn't mark messages as read.
    const isWhole = query.t !== undefined
    // Runs before `chatVersion`, which contains the reading positions, so the answer already
    // reflects this visit.
    if (isWhole && request.headers['cache-control']?.includes('no-cache')) markRead(db, deal, user.id)
    // Administrators get no messages in lists, because other users' proposals would count in their badge.
    const chat =
      isWhole || isParty(deal, user.id)
        ? newMessages(chatVersion(db, deal.id, say), query.state, () => messagesOf(db, deal.id, say))
        : { messages: [] }
    return {
      ...chat,
      negotiation: negotiationOf(db, deal, user.id),
      isTyping: isOtherTyping(db, deal, user.id, clock.now()),
    }
  })

  route.async(
    'user',
    `POST ${DEALS}/:dealId/messages`,
    async call => {
      const { user, ids, body, request } = call
      // Checked before the form is read, so a stranger's upload isn't processed.
      const deal = ownDeal(db, user, ids.dealId)
      if (!request.isMultipart()) return write(call, deal, body, null)
      const sender = { request, user, maxFileBytes: DEAL_ROOM_FILES_LIMIT_BYTES }
      return withForm(files, sender, ({ fields, file }) => write(call, deal, fields, file))
    },
    { status: 201 },
  )

  route('user', `POST ${DEALS}/:dealId/typing`, ({ user, ids }) => {
    recordTyping(db, ownDeal(db, user, ids.dealId), user.id, clock.now())
    return {}
  })

  route('user', `POST ${DEALS}/:dealId/actions`, ({ user, ids, body, say }) => {
    const deal = ownDeal(db, user, ids.dealId)
    // Answers skip this stricter check, so a negotiation can go on after the owner has withdrawn
    // the listing. The type isn't validated yet at this point; `applyDealAction` rejects unknown
    // ones.
    if (body.type === 'BID_PROPOSE' || body.type === 'APPOINTMENT_PROPOSE') requireProposable(service, user, deal)
    const { event, message } = applyDealAction(service, user, deal, body)
    limitActions(db, user.id, clock.now(), message.content)
    pushAboutDeal(outbox, deal, {
      from: user.id,
      kind: 'DEAL_EVENT',
      body: `${user.name}: ${describeEvent(event)}`,
      isProposal: isProposal(event),
    })
    // Loaded again because the action has changed the row: at least `updatedAt`, and after a sale
    // the status too.
    return { deal: answerFor({ user, say }, findDeal(db, deal.id)!), message }
  })

  route.async('user', `DELETE ${DEALS}/:dealId`, async ({ user, ids, keepAnswer }) => {
    const urls = db.transaction(() => {
      const urls = deleteDeal(service, user, ownDeal(db, user, ids.dealId))
      keepAnswer({})
      return urls
    })
    // Files can't be restored by a rollback, so they are removed only after the transaction has
    // succeeded. If it throws, they stay.
    await files.remove(urls)
    return {}
  })
}

/** Proposals need a verified phone and a listing that is open, or reserved for this buyer. */
function requireProposable({ db, clock }: Service, user: UserRow, deal: DealRow): void {
  requireVerified(user, { email: false })
  // Comes first because it tells a home taken down by a moderator from a closed listing, while the
  // check below has one text for everything.
  requireAvailableHome(db, deal)
  const listing = deal.listingId && findListing(db, deal.listingId)
  // The reservation is compared with the deal's buyer, not the caller, so the owner can also make
  // proposals in that buyer's deal. A deal whose listing was removed is refused.
  if (!listing || !(isOpen(listing, clock.now()) || isReservedFor(listing, deal.buyerId)))
    throw httpErrors.conflict('Ta oferta jest zamknięta.')
}

/** The message as shown in a notification, without the marker and data of an attachment. */
const readable = (content: string) =>
  truncate(content.split(/\[\[deal_attachment\]\]/i, 1)[0]!.trimEnd(), 200) || 'Załącznik'
