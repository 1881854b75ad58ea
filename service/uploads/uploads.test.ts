import { mkdtempSync, readFileSync, readdirSync, rmSync, truncateSync } from 'node:fs'
import { request } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Readable } from 'node:stream'
import { setTimeout as wait } from 'node:timers/promises'

import { MAX_PHOTOS } from '@/domain/listing/photoLists'

import { addDealFile } from '../deals/dealFiles'
import { Files } from '../lib/files/files'
import { MEGABYTE } from '../lib/files/form'
import { samplePath } from '../pictures/samplePictures'
import { type TestService, startService } from '../testing/startService'

let service: TestService
beforeAll(async () => void (service = await startService()))
afterAll(() => service.close())

async function upload(email: string, fields: Record<string, string>, content: Uint8Array | string) {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) form.append(name, value)
  form.append('document', new Blob([new Uint8Array(Buffer.from(content))]), 'umowa.docx')
  return service.call('POST /api/upload/mobile', form, await service.signIn(email))
}

test('both sides of a deal can upload files of any type, up to 50 MB together', async () => {
  const { db, clock } = service
  const times = { createdAt: clock.now(), updatedAt: clock.now() }
  const dealId = db.insert('deals', { listingId: 1, buyerId: 4, sellerId: 3, ...times })
  const fields = { offerId: '1', dealId: String(dealId), purpose: 'dealroomAttachment' }

  const { status, body } = await upload('kupujacy@example.com', fields, '<script>alert(1)</script>')
  expect({ status, ...body }).toMatchObject({ status: 201, name: 'umowa.docx', size: 25 })
  const served = await fetch(service.origin + body.url)
  expect(served.headers.get('content-type')).toBe('application/octet-stream')
  expect(served.headers.get('content-disposition')).toBe('attachment')

  expect((await upload('partner@example.com', fields, 'x')).status).toBe(403)
  const many = Object.fromEntries(Array.from({ length: 30 }, (_, index) => [`field${index}`, '']))
  expect((await upload('kupujacy@example.com', { ...fields, ...many }, 'x')).status).toBe(413)
  expect((await upload('kupujacy@example.com', { ...fields, note: 'x'.repeat(20_000) }, 'x')).status).toBe(413)
  db.insert('dealFiles', { dealId, url: '', name: '', mimeType: '', size: 50 * MEGABYTE - 30 })
  expect((await upload('sprzedajacy@example.com', fields, '12345')).status).toBe(201)
  expect((await upload('sprzedajacy@example.com', fields, '1')).status).toBe(413)
})

test('keeps no file of an upload that was aborted, refused or interrupted by a restart', async () => {
  const { files, origin } = service
  const before = readdirSync(files.folder)
  const token = await service.signIn('kupujacy@example.com')
  const form = '--x\r\nContent-Disposition: form-data; name="file"; filename="a.bin"\r\n\r\n'
  const headers = { Authorization: `Bearer ${token}`, 'Content-Type': 'multipart/form-data; boundary=x' }
  const sending = request(`${origin}/api/upload/mobile`, { method: 'POST', headers }).on('error', () => {})
  sending.write(form + 'x'.repeat(200_000))
  const newFiles = () => readdirSync(files.folder).filter(name => !before.includes(name))
  await until(() => newFiles().length === 1)
  sending.destroy()
  await until(() => newFiles().length === 0)
  expect((await upload('kupujacy@example.com', { offerId: '1' }, 'x'.repeat(200_000))).status).toBe(415)
  const cutOff = await fetch(`${origin}/api/upload/mobile`, { method: 'POST', headers, body: `${form}x` })
  expect(cutOff.status).toBe(400)
  const late = { ...(await files.receive(Readable.from(['x']))), name: 'umowa.pdf' }
  const removedDeal = 9999
  await expect(addDealFile(service, removedDeal, late, String)).rejects.toMatchObject({ status: 404 })
  expect(newFiles()).toEqual([])

  const dataDir = mkdtempSync(join(tmpdir(), 'strays-'))
  await new Files(join(dataDir, 'uploads')).receive(Readable.from(['x']))
  const next = await startService({ dataDir, seed: false })
  expect(readdirSync(next.files.folder)).toEqual([])
  await next.close()
  rmSync(dataDir, { recursive: true })
})

async function until(isSo: () => boolean) {
  while (!isSo()) await wait(5)
}

test('only the owner can upload photos, up to the limits and with room to replace them all', async () => {
  const photo = readFileSync(samplePath('plot-1.webp'))
  const photos = Array.from({ length: 2 * MAX_PHOTOS - 1 }, (_, index) => `/uploads/a${index}.png`)
  service.db.update('listings', 1, { images: JSON.stringify(photos) })
  expect((await upload('kupujacy@example.com', { offerId: '1' }, photo)).status).toBe(403)
  const { status, body } = await upload('sprzedajacy@example.com', { offerId: '1' }, photo)
  expect(status).toBe(201)
  expect((await upload('sprzedajacy@example.com', { offerId: '1' }, photo)).status).toBe(409)
  const seller = await service.signIn('sprzedajacy@example.com')
  const keep = (images: string[]) => service.call('PATCH /api/mobile/v1/offers/1', { images }, seller)
  expect((await service.call('GET /api/mobile/v1/offers/1')).body.offer.images).toEqual(photos.slice(0, MAX_PHOTOS))
  expect((await keep(photos.slice(0, MAX_PHOTOS + 1))).status).toBe(409)
  expect((await keep([body.url, photos[0]!])).body.offer.images).toEqual([body.url, photos[0]])
  expect((await upload('sprzedajacy@example.com', { offerId: '1', isFloorPlan: 'true' }, photo)).status).toBe(201)

  // The limit is 100 MB, and twice that while photos are being replaced.
  const large = join(service.files.folder, body.url.slice('/uploads/'.length))
  truncateSync(large, 200 * MEGABYTE - photo.length)
  expect((await upload('sprzedajacy@example.com', { offerId: '1' }, photo)).status).toBe(413)
  truncateSync(large, 200 * MEGABYTE - 3 * photo.length)
  expect((await upload('sprzedajacy@example.com', { offerId: '1' }, photo)).status).toBe(201)
})
