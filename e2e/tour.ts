// Photographs every screen in both themes, so that whoever changed something can look at it.
import { mkdirSync } from 'node:fs'
import { join } from 'node:path'

import { type Page } from 'playwright-core'

import { type OpenOptions, startApp } from './harness'

const buyer = 'kupujacy@example.com'

/** A new screen needs one line here: its name, how the app is opened, and the way to it. */
const stops: { name: string; open?: OpenOptions; go?: (page: Page) => Promise<void> }[] = [
  { name: 'tabs-guest' },
  { name: 'tabs-signed-in', open: { signedInAs: buyer } },
  { name: 'showroom', open: { path: '/?showroom' } },
]

async function takeTour(wanted: string[]) {
  const folder = join(__dirname, '../tour')
  mkdirSync(folder, { recursive: true })
  const app = await startApp()
  for (const { name, open, go } of stops) {
    if (wanted.length && !wanted.some(word => name.includes(word))) continue
    for (const theme of ['light', 'dark'] as const) {
      const page = await app.open({ ...open, theme })
      await go?.(page)
      // Pictures and short animations come to rest.
      await page.waitForTimeout(1500)
      await page.screenshot({ path: join(folder, `${name}-${theme}.png`) })
      await app.closePages()
    }
    console.log(name)
  }
  for (const error of app.takeErrors()) console.error(error)
  await app.close()
}

void takeTour(process.argv.slice(2))
