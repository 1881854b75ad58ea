import { type FastifyRequest } from 'fastify'

import { type ArrivedFile, type Files } from './files'
import { HttpError, httpErrors } from '../httpErrors'
import { requireOwnUserId } from '../routes'

export const MEGABYTE = 1024 * 1024

/** No form of the app has more or longer texts. */
const TEXT_LIMITS = { fields: 20, fieldSize: 10_000 }

/** With the name that it has at its sender's. */
export type SentFile = ArrivedFile & { name: string }

interface Form {
  fields: Record<string, string>
  file: SentFile | null
}

interface Sender {
  request: FastifyRequest
  user: { id: number }
  maxFileBytes: number
}

/**
 * Reads a multipart body whole, since its parts come in any order, and hands it on. The file may stand under any
 * name; it is gone afterwards unless it was saved.
 */
export async function withForm<Result>(
  files: Files,
  sender: Sender,
  use: (form: Form) => Promise<Result>,
): Promise<Result> {
  const { request, user } = sender
  if (!request.isMultipart()) throw httpErrors.badRequest()
  const form: Form = { fields: {}, file: null }
  try {
    await readChunks(files, sender, form).catch((error: Error & { code?: string }) => {
      // Only of a form that can't be read does the parser speak without a code.
      throw error instanceof HttpError || error.code ? error : httpErrors.badRequest()
    })
    requireOwnUserId(user, form.fields.userId)
    return await use(form)
  } finally {
    // What is still to come of a refused form would stand in the way of the sender's next call.
    request.raw.unpipe().resume()
    if (form.file) await files.drop(form.file)
  }
}

async function readChunks(files: Files, { request, maxFileBytes }: Sender, form: Form): Promise<void> {
  for await (const part of request.parts({ limits: { ...TEXT_LIMITS, fileSize: maxFileBytes, files: 1 } })) {
    if (part.type === 'file') form.file = { name: part.filename ?? '', ...(await files.receive(part.file)) }
    else if (part.valueTruncated) throw httpErrors.tooLarge()
    else if (typeof part.value === 'string') form.fields[part.fieldname] = part.value
  }
}
