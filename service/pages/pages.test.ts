import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Readable } from 'node:stream'

import { type TestService, startService } from '../testing/startService'

let service: TestService
beforeAll(async () => void (service = await startService({ webDir: __dirname })))
afterAll(() => service.close())

const get = (path: string) => fetch(service.origin + path)

test('the web page of a shared listing escapes HTML in its texts', async () => {
  const description = '<p>Las > 2 km &lt; 5 km</p><!-- BRONTAVI_VERIFY:ab -->'
  const texts = { title: '<img src=x onerror=alert(1)>', description }
  service.db.update('listings', 1, { ...texts, price: 1_250_000, priceCurrency: 'PLN' })
  const html = await (await get('/o/1')).text()
  expect(html).toContain('1\u00a0250\u00a0000\u00a0zł')
  expect(html).toContain('href="brontavi://o/1"')
  expect(html).toContain('href="/?offerId=1"')
  expect(html).not.toContain('<img src=x')
  expect(html).toContain('<p>Las &#62; 2 km &#60; 5 km</p>')
  expect((await get('/o/1')).headers.get('content-security-policy')).toContain("default-src 'none'")
  const gone = await get('/o/9999')
  expect(gone.status).toBe(404)
  expect(gone.headers.get('content-type')).toContain('text/html')
  expect(await gone.text()).toContain('href="/"')
  expect(service.db.one('SELECT path, country FROM pageVisits ORDER BY id DESC')).toEqual({
    path: '/o/9999',
    country: 'PL',
  })
})

test('uploaded files never run as scripts, and paths outside of their folder are refused', async () => {
  const { files, origin } = service
  const arrived = await files.receive(Readable.from(['<svg xmlns="http://www.w3.org/2000/svg" onload="alert(1)"/>']))
  const script = await files.save(arrived, saved => saved)
  const served = await fetch(origin + script.url)
  expect(served.headers.get('content-type')).toBe('application/octet-stream')
  expect(served.headers.get('content-disposition')).toBe('attachment')
  expect(served.headers.get('x-content-type-options')).toBe('nosniff')

  const picture = await get('/uploads/placeholder-1.jpg')
  expect(picture.headers.get('content-type')).toBe('image/webp')
  expect(picture.headers.get('cross-origin-resource-policy')).toBe('cross-origin')
  const part = await fetch(`${origin}/uploads/placeholder-1.jpg`, { headers: { Range: 'bytes=0-3' } })
  expect([part.status, await part.text()]).toEqual([206, 'RIFF'])

  for (const path of ['/uploads/..%2Fmarketplace.db', '/uploads/%2e%2e/x.png', '/uploads/castle-9.png'])
    expect((await get(path)).status).toBe(404)
})

test('serves the web build compressed, and lets browsers cache files with a hash in their name', async () => {
  const webDir = mkdtempSync(join(tmpdir(), 'web-'))
  const name = `index-${'0f'.repeat(16)}.js`
  for (const file of ['index.html', 'app.js', name, `${name}.gz`]) writeFileSync(join(webDir, file), '')
  const { origin, close } = await startService({ webDir, seed: false })
  const headersOf = async (path: string) => {
    const { headers } = await fetch(`${origin}/${path}`, { method: 'HEAD', headers: { 'Accept-Encoding': 'gzip' } })
    // Other sites can't embed the app.
    expect(headers.get('content-security-policy')).toBe("frame-ancestors 'none'")
    return [headers.get('content-encoding'), headers.get('cache-control')]
  }
  expect(await headersOf(name)).toEqual(['gzip', 'public, max-age=31536000, immutable'])
  expect(await headersOf('app.js')).toEqual([null, 'no-cache'])
  await headersOf('')
  await close()
  rmSync(webDir, { recursive: true })
})
