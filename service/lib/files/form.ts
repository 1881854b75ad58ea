import { type FastifyRequest } from 'fastify'

import { HttpError, httpErrors } from '../httpErrors'
import { requireOwnUserId } from '../routes'
import { type ArrivedFile, type Files } from './files'

export const MEGABYTE = 1024 * 1024

/** More than any form of the app needs. */
const TEXT_LIMITS = { fields: 20, fieldSize: 10_000 }

/** `name` is the file's name on the sender's device. */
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
 * Reads the whole multipart body, because its parts come in any order. The file may be in any field, and is deleted
 * afterwards unless saved.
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
      // Errors without a code come from the parser and mean that the form is malformed.
      throw error instanceof HttpError || error.code ? error : httpErrors.badRequest()
    })
    requireOwnUserId(user, form.fields.userId)
    return await use(form)
  } finally {
    // Discards the rest of a rejected upload. Otherwise it would block the connection for the next request.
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
