import { type FastifyRequest } from 'fastify'

import { type User } from '../accounts/store'
import { refuse } from './refusal'
import { refuseForeignId } from './routes'

export const MEGABYTE = 1024 * 1024

/** No form of the app has more or longer texts. */
const TEXT_LIMITS = { fields: 20, fieldSize: 10_000 }

export interface SentFile {
  name: string
  bytes: Buffer
}

export interface Form {
  fields: Record<string, string>
  file: SentFile | null
}

/** Reads a multipart body whole, since its parts come in any order. The file may stand under any name. */
export async function readForm(request: FastifyRequest, user: User, maxFileBytes: number): Promise<Form> {
  if (!request.isMultipart()) throw refuse.badRequest()
  const form: Form = { fields: {}, file: null }
  for await (const part of request.parts({ limits: { ...TEXT_LIMITS, fileSize: maxFileBytes, files: 1 } })) {
    if (part.type === 'file') form.file = { name: part.filename ?? '', bytes: await part.toBuffer() }
    else if (part.valueTruncated) throw refuse.tooLarge()
    else if (typeof part.value === 'string') form.fields[part.fieldname] = part.value
  }
  refuseForeignId(user, form.fields.userId)
  return form
}
