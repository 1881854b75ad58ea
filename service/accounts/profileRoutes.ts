/*
 * Lets signed-in users set their picture, correct their name and phone number, and delete their
 * account. A picture arrives as a form or as a data URL, and both ways end in `setAvatar`. Files
 * and rows are kept in step by order: an old file is removed only after the database no longer
 * refers to it.
 */
import { Readable } from 'node:stream'

import { readText } from '@/core/read'

import { type ArrivedFile } from '../lib/files/files'
import { isPhoto } from '../lib/files/fileTypes'
import { MEGABYTE, withForm } from '../lib/files/form'
import { HttpError, httpErrors } from '../lib/httpErrors'
import { type Call, type Routes } from '../lib/routes'
import { optional, phone, rawText, text } from '../lib/validation'
import { cancelCode } from './codes'
import { deleteAccount } from './deleteAccount'
import { isPassword } from './passwords'
import { type Counter, clearAttempts, recordAttempt, requireTriesLeft } from './rateLimits'
import { type UserRow, changeUser, findUser, ownAccount, requireFreePhone } from './store'

const AVATAR_BYTES = 5 * MEGABYTE

export const profileRoutes: Routes = (route, service) => {
  const { db, clock, files } = service

  async function setAvatar({ user, keepAnswer }: Call<string, UserRow>, picture: ArrivedFile | null) {
    if (!picture) throw httpErrors.invalid('Dodaj zdjęcie.')
    if (picture.size > AVATAR_BYTES) throw httpErrors.tooLarge()
    if (!isPhoto(picture)) throw httpErrors.wrongType('Zdjęcie musi być w formacie JPEG, PNG lub WebP.')
    const { answer, replaced } = await files.save(picture, ({ url }) =>
      db.transaction(() => {
        // Read again instead of taken from `user`, because another upload may have changed the
        // image while this one was being saved.
        const replaced = findUser(db, user.id)?.image ?? null
        changeUser(db, user.id, { image: url })
        return { answer: keepAnswer({ url }), replaced }
      }),
    )
    await files.remove([replaced])
    return answer
  }

  route.async(
    'user',
    'POST /api/mobile/v1/user/avatar',
    async call => {
      const { user, body, request } = call
      if (request.isMultipart())
        return withForm(files, { request, user, maxFileBytes: AVATAR_BYTES }, ({ file }) => setAvatar(call, file))
      // Base64 makes data a third longer, so a picture of 5 MB arrives as about 6.7 MB. The body
      // limit below has to leave room for that.
      const bytes = readDataUrl(body.image)
      const picture = bytes && (await files.receive(Readable.from([bytes])))
      // `finally` drops the received file after a refusal too, such as for a wrong format.
      return setAvatar(call, picture).finally(() => picture && files.drop(picture))
    },
    { bodyLimit: 8 * MEGABYTE },
  )

  const profilePaths = [
    'PATCH /api/mobile/v1/user/me',
    'PATCH /api/mobile/v1/user/profile',
    'PUT /api/mobile/v1/user/me',
  ]
  route('user', profilePaths, ({ user, body }) => {
    // Needs both parts; a first or last name alone changes nothing. `name` takes precedence.
    const both = body.firstName && body.lastName ? `${readText(body.firstName)} ${readText(body.lastName)}` : undefined
    const name = optional(text({ max: 120 }))(body.name ?? both, 'name')
    // A null ends up as `undefined`, which means no change, so a number can't be removed this way.
    const number = optional(phone)(body.phone ?? body.contactPhone ?? undefined, 'phone')
    // Sending the current name again is no change, so apps may send the whole profile even when
    // the name is locked.
    const isNewName = name !== undefined && name !== user.name
    const isNewPhone = number !== undefined && number !== user.phone
    if (isNewName && user.nameLocked) throw httpErrors.locked('Imię i nazwisko można poprawić tylko raz.')
    if (isNewPhone) {
      if (user.phone && user.phoneVerifiedAt)
        throw httpErrors.locked('Zweryfikowanego numeru telefonu nie można zmienić.')
      requireFreePhone(db, number)
      // The code went to the old number and must not remain for the new one.
      cancelCode(db, user.id, 'phone')
    }
    // Spreading `false` adds no keys, so an unchanged phone number keeps its verification.
    const changes = {
      ...(isNewName && { name, nameLocked: true }),
      ...(isNewPhone && { phone: number, phoneVerifiedAt: null }),
    }
    return { user: ownAccount(changeUser(db, user.id, changes)) }
  })

  route.async('user', 'DELETE /api/mobile/v1/user/me', async ({ user, body }) => {
    const password = rawText({ min: 0 })(body.password, 'password')
    if (!password) throw httpErrors.badRequest('Podaj hasło.')
    if (user.role === 'ADMIN') throw httpErrors.forbidden('Konta administratora nie można usunąć w aplikacji.')
    if (!user.passwordHash) throw httpErrors.forbidden('To konto nie ma hasła.')
    const counters: Counter[] = [['deletion', user.id]]
    requireTriesLeft(db, counters, clock.now())
    // Recorded before the slow password check, so that parallel requests count too. After five
    // wrong passwords within 15 minutes even the right one is refused.
    recordAttempt(db, counters, clock.now())
    if (!(await isPassword(password, user.passwordHash)))
      throw new HttpError(401, 'Nieprawidłowe hasło.', { error_code: 'WRONG_PASSWORD' })
    clearAttempts(db, counters)
    // The transaction finishes before `files.remove` is called with its result. If it throws, no
    // file is touched.
    await files.remove(db.transaction(() => deleteAccount(service, user.id, { byAdmin: false })))
    return {}
  })
}

function readDataUrl(image: unknown): Buffer | null {
  if (typeof image !== 'string' || !image) return null
  // Takes `AAAA` from `data:image/png;base64,AAAA`; the media type is not kept. Without any data
  // after the comma nothing matches, which counts as a wrong type, while a missing image gives
  // null above.
  const base64 = /^data:[^,]*;base64,(.+)$/s.exec(image)?.[1]
  if (!base64) throw httpErrors.wrongType()
  return Buffer.from(base64, 'base64')
}
