import fastifyStatic from '@fastify/static'

import { refuse } from '../frame/refusal'
import { type Routes } from '../frame/routes'

// A file never changes under its name.
const CACHE = { maxAge: '365d', immutable: true }

export const uploadRoutes: Routes = (_route, { files }, app) => {
  app.register(fastifyStatic, { serve: false, root: files.folder })

  app.get<{ Params: { '*': string } }>('/uploads/*', async (request, reply) => {
    const file = await files.find(`/uploads/${request.params['*']}`)
    if (!file) throw refuse.notFound()
    reply
      .type(file.mimeType)
      .header('X-Content-Type-Options', 'nosniff')
      .header('Cross-Origin-Resource-Policy', 'cross-origin')
    if (!/^(image|audio|video)\/|^application\/pdf$/.test(file.mimeType))
      reply.header('Content-Disposition', 'attachment')
    return reply.sendFile(file.name, files.folder, { ...CACHE, contentType: false })
  })
}
