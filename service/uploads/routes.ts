import fastifyStatic from '@fastify/static'

import { DEAL_ROOM_FILES_LIMIT_BYTES } from '@/domain/limits'

import { addDealFile } from '../deals/dealFiles'
import { requireReachablePeer } from '../deals/messages'
import { ownDeal } from '../deals/store'
import { withForm } from '../lib/files/form'
import { httpErrors } from '../lib/httpErrors'
import { type Routes } from '../lib/routes'
import { id, read } from '../lib/validation'
import { addListingPicture } from './listingPicture'

// Stored files never change, so they can be cached forever.
const CACHE = { maxAge: '365d', immutable: true }

export const uploadRoutes: Routes = (route, service, app) => {
  const { db, files } = service
  app.register(fastifyStatic, { serve: false, root: files.folder })

  app.get<{ Params: { '*': string } }>('/uploads/*', async (request, reply) => {
    const file = await files.find(`/uploads/${request.params['*']}`)
    if (!file) throw httpErrors.notFound()
    reply
      .type(file.mimeType)
      .header('X-Content-Type-Options', 'nosniff')
      .header('Cross-Origin-Resource-Policy', 'cross-origin')
    if (!/^(image|audio|video)\/|^application\/pdf$/.test(file.mimeType))
      reply.header('Content-Disposition', 'attachment')
    return reply.sendFile(file.name, file.folder, { ...CACHE, contentType: false })
  })

  route.async(
    'user',
    'POST /api/upload/mobile',
    ({ user, request, keepAnswer }) =>
      withForm(files, { request, user, maxFileBytes: DEAL_ROOM_FILES_LIMIT_BYTES }, async ({ fields, file }) => {
        if (!file) throw httpErrors.invalid('Dodaj plik.')
        if (fields.purpose === 'dealroomAttachment') {
          const { dealId } = read(fields, { dealId: id })
          const deal = ownDeal(db, user, dealId)
          requireReachablePeer(db, user, deal)
          return addDealFile(service, deal.id, file, ({ id: _, ...stored }) => keepAnswer(stored))
        }
        const { offerId: listingId } = read(fields, { offerId: id })
        const place = { listingId, isFloorPlan: fields.isFloorPlan === 'true' }
        const { name, size } = file
        return addListingPicture(service, user, file, place, ({ url, mimeType }) =>
          keepAnswer({ url, name, mimeType, size }),
        )
      }),
    { status: 201 },
  )
}
