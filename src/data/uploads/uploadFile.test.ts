/*
 * Runs uploads against a fake HTTP layer and checks both the result and the request that was sent.
 * The store holds a signed-in user before each test, because `uploadFile` is called without a
 * session here.
 */
import { useAuthStore } from '@/core/session'
import { fakeHttp, type Reply } from '@/platform/http/fake'

import { fetchUploadResult, uploadFile, uploadPhoto } from '.'

const file = { uri: 'file:///a.jpg', name: 'a.jpg', type: 'image/jpeg' }

beforeEach(() => useAuthStore.setState({ user: { id: 4 } as never, token: 'abc' }))

// An empty `url` is passed over, so the address comes from `data.path`. A successful response
// without any address still counts as an upload, with the value null.
test.each<[Reply, object]>([
  [
    { status: 201, json: { url: '/uploads/a.jpg' } },
    { ok: true, value: '/uploads/a.jpg' },
  ],
  [{ json: { url: '', data: { path: 'uploads/a.jpg' } } }, { ok: true, value: 'uploads/a.jpg' }],
  [
    { status: 200, text: 'OK' },
    { ok: true, value: null },
  ],
  [
    { status: 413, json: { error: 'Plik jest za duży.' } },
    { ok: false, kind: 'refused', text: 'Plik jest za duży.' },
  ],
  ['offline', { ok: false, kind: 'offline' }],
])('an upload with the response %j returns %j', async (reply, expected) => {
  fakeHttp.answer = () => reply
  expect(await uploadFile({ offerId: 5, file, isFloorPlan: 'true' })).toMatchObject(expected)
  // The parts keep the order of the fields, and the number 5 is sent as the text "5".
  expect(fakeHttp.requests[0]).toMatchObject({
    headers: { Authorization: 'Bearer abc' },
    parts: [
      { name: 'offerId', value: '5' },
      { name: 'file', file },
      { name: 'isFloorPlan', value: 'true' },
    ],
  })
})

test('fetchUploadResult asks for the result by the idempotency key, without sending the photo again', async () => {
  // Both calls must get these same fields with the local URI: they identify the upload, not the
  // converted file.
  const photo = { offerId: 5, file: 'file:///a.jpg', isFloorPlan: 'true' }
  const ask = async (answer: object | null) => {
    // The upload goes out, but its response is lost. Only then is there a result to ask for.
    fakeHttp.answer = () => 'offline'
    await uploadPhoto(photo)
    fakeHttp.answer = () => ({ json: { success: true, answer } })
    return fetchUploadResult(photo, { userId: 4, token: 'abc' })
  }
  expect(await ask({ url: '/uploads/a.jpg' })).toEqual({ ok: true, value: '/uploads/a.jpg' })
  // A null answer means that the upload never arrived, which is a refusal and not a success
  // without an address.
  expect(await ask(null)).toMatchObject({ ok: false, kind: 'refused' })
  // Each `ask` makes two requests, an upload and a question, so the third is the second upload.
  const [sent, asked, again] = fakeHttp.requests
  const name = sent!.headers['Idempotency-Key']
  expect(new URL(asked!.url).searchParams.get('call')).toBe(`POST /api/upload/mobile ${name}`)
  expect(asked!.parts).toBeUndefined()
  // The next upload is a new one, because the photo may have been deleted since.
  expect(again!.headers['Idempotency-Key']).not.toBe(name)
})
