import { Readable } from 'node:stream'

import { readText } from '@/core/read'

import { ifSent, phone, rawText, text } from '../frame/fields'
import { type ArrivedFile } from '../frame/files/files'
import { isPhoto } from '../frame/files/fileTypes'
import { MEGABYTE, withForm } from '../frame/files/form'
import { Refusal, refuse } from '../frame/refusal'
import { type Call, type Routes } from '../frame/routes'
import { type Counter, countTry, forgetTries, requireTriesLeft } from './attempts'
import { cancelCode } from './codes'
import { deleteAccount } from './deleteAccount'
import { isPassword } from './passwords'
import { type User, changeUser, findUser, ownAccount, requireFreePhone } from './store'

const AVATAR_BYTES = 5 * MEGABYTE

export const profileRoutes: Routes = (route, service) => {
  const { db, clock, files } = service

  async function setAvatar({ user, keepAnswer }: Call<string, User>, picture: ArrivedFile | null) {
    if (!picture) throw refuse.invalid('Dodaj zdjęcie.')
    if (picture.size > AVATAR_BYTES) throw refuse.tooLarge()
    if (!isPhoto(picture)) throw refuse.wrongType('Zdjęcie musi być w formacie JPEG, PNG lub WebP.')
    const { answer, replaced } = await files.save(picture, ({ url }) =>
      db.transaction(() => {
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
      const bytes = readDataUrl(body.image)
      const picture = bytes && (await files.receive(Readable.from([bytes])))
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
    const both = body.firstName && body.lastName ? `${readText(body.firstName)} ${readText(body.lastName)}` : undefined
    const name = ifSent(text({ max: 120 }))(body.name ?? both, 'name')
    const number = ifSent(phone)(body.phone ?? body.contactPhone ?? undefined, 'phone')
    const isNewName = name !== undefined && name !== user.name
    const isNewPhone = number !== undefined && number !== user.phone
    if (isNewName && user.nameLocked) throw refuse.locked('Imię i nazwisko można poprawić tylko raz.')
    if (isNewPhone) {
      if (user.phone && user.phoneVerifiedAt) throw refuse.locked('Zweryfikowanego numeru telefonu nie można zmienić.')
      requireFreePhone(db, number)
      cancelCode(db, user.id, 'phone')
    }
    const changes = {
      ...(isNewName && { name, nameLocked: true }),
      ...(isNewPhone && { phone: number, phoneVerifiedAt: null }),
    }
    return { user: ownAccount(changeUser(db, user.id, changes)) }
  })

  route.async('user', 'DELETE /api/mobile/v1/user/me', async ({ user, body }) => {
    const password = rawText({ min: 0 })(body.password, 'password')
    if (!password) throw refuse.badRequest('Podaj hasło.')
    if (user.role === 'ADMIN') throw refuse.forbidden('Konta administratora nie można usunąć w aplikacji.')
    if (!user.passwordHash) throw refuse.forbidden('To konto nie ma hasła.')
    const counters: Counter[] = [['deletion', user.id]]
    requireTriesLeft(db, counters, clock.now())
    countTry(db, counters, clock.now())
    if (!(await isPassword(password, user.passwordHash)))
      throw new Refusal(401, 'Nieprawidłowe hasło.', { error_code: 'WRONG_PASSWORD' })
    forgetTries(db, counters)
    await files.remove(db.transaction(() => deleteAccount(service, user.id, { byAdmin: false })))
    return {}
  })
}

function readDataUrl(image: unknown): Buffer | null {
  if (typeof image !== 'string' || !image) return null
  const base64 = /^data:[^,]*;base64,(.+)$/s.exec(image)?.[1]
  if (!base64) throw refuse.wrongType()
  return Buffer.from(base64, 'base64')
}
