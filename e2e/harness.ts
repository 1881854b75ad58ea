import { type AddressInfo } from 'node:net'
import { join } from 'node:path'

import { type Browser, type BrowserContext, chromium, type Locator, type Page } from 'playwright-core'

import { createService } from '../service/createService'
import { systemClock } from '../service/lib/clock'

const builtApp = join(__dirname, '../dist/web')

export const PASSWORD = 'Haslo123!'

export interface OpenOptions {
  /** Email address of a sample account. */
  signedInAs?: string
  language?: 'pl' | 'en' | 'ru'
  theme?: 'light' | 'dark'
  /** Plays the launch animation, which takes six seconds. */
  withSplash?: boolean
  /** Default true. Without a GPU the map takes seconds to draw, so tests that don't need it turn it off. */
  withMap?: boolean
  /** False for a computer that has only a mouse. */
  hasTouch?: boolean
  path?: string
  /** Additional entries of the device's key-value storage. */
  storage?: Record<string, string>
  /** Runs before the app loads, for example to mock some responses. */
  prepare?: (page: Page) => Promise<unknown>
}

export interface App {
  origin: string
  service: ReturnType<typeof createService>['service']
  open: (options?: OpenOptions) => Promise<Page>
  /** Returns the errors that pages have logged since the last call. Refusals of the service don't count. */
  takeErrors: () => string[]
  closePages: () => Promise<void>
  close: () => Promise<void>
}

/** Minimum time between two taps. The app ignores the second tap of a double tap. */
const TAP_MS = 360

const tappedAt = new WeakMap<Page, number>()

/** Clicks an element, but never so soon after the last tap that both would count as a double tap. */
export async function tap(target: Locator, options?: Parameters<Locator['click']>[0]) {
  const page = target.page()
  const early = TAP_MS - (Date.now() - (tappedAt.get(page) ?? 0))
  if (early > 0) await page.waitForTimeout(early)
  await target.click(options)
  tappedAt.set(page, Date.now())
}

/**
 * Pauses animations longer than 5 s. Without a GPU they cost a quarter of a core per page, which slows tests down by
 * half on a busy machine.
 */
function pauseLongAnimations() {
  document.addEventListener('animationstart', () => {
    for (const animation of document.getAnimations()) {
      if (Number(animation.effect?.getComputedTiming().endTime) > 5000) animation.pause()
    }
  })
}

/** Waits until the rows have kept their order for 600 ms: the app ignores a press on rows that have just moved. */
export async function waitForStableRows(rows: Locator) {
  const look = async () => String(await rows.evaluateAll(all => all.map(row => row.ariaLabel)))
  let before: string
  do {
    before = await look()
    await rows.page().waitForTimeout(600)
  } while (before !== (await look()))
}

function watch(page: Page, errors: string[]) {
  page.on('pageerror', error => errors.push(`uncaught: ${error.stack ?? error.message}`))
  page.on('console', message => {
    if (message.type() !== 'error') return
    const isRefusal = message.location().url.includes('/api/') && /status of 4\d\d/.test(message.text())
    if (!isRefusal) errors.push(`console: ${message.text()} (${message.location().url})`)
  })
}

/** Starts the service with fresh sample data, and a browser of phone size. */
export async function startApp({ webDir = builtApp, hasLongAnimations = true } = {}): Promise<App> {
  const browser: Browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH,
    // The map needs WebGL, which is emulated on machines without a GPU.
    args: [
      '--use-gl=angle',
      '--use-angle=swiftshader',
      '--enable-unsafe-swiftshader',
      // Without a GPU the page around the map is drawn much faster this way.
      '--disable-gpu-compositing',
      '--disable-background-networking',
    ],
  })
  const clock = systemClock()
  const server = createService({ clock, webDir })
  await server.listen({ port: 0, host: 'localhost' })
  const origin = `http://localhost:${(server.server.address() as AddressInfo).port}`

  const contexts: BrowserContext[] = []
  const errors: string[] = []

  async function signIn(email: string) {
    const response = await fetch(`${origin}/api/mobile/v1/auth/login`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ email, password: PASSWORD }),
    })
    const { token, user } = (await response.json()) as { token: string; user: object }
    return { 'secure:mobile_token': token, user_data: JSON.stringify(user) }
  }

  return {
    origin,
    service: server.service,
    async open({
      signedInAs,
      language = 'pl',
      theme = 'light',
      withSplash,
      withMap = true,
      hasTouch = true,
      path = '/',
      storage,
      prepare,
    } = {}) {
      const context = await browser.newContext({
        viewport: { width: 393, height: 852 },
        deviceScaleFactor: 2,
        hasTouch,
        colorScheme: theme,
        locale: { pl: 'pl-PL', en: 'en-US', ru: 'ru-RU' }[language],
        timezoneId: 'Europe/Warsaw',
        geolocation: { latitude: 52.2297, longitude: 21.0122 },
        permissions: ['geolocation'],
      })
      contexts.push(context)
      const entries = { ...(signedInAs && (await signIn(signedInAs))), ...storage }
      await context.addInitScript(
        ({ entries, skipSplash }) => {
          Object.assign(globalThis, { brontaviTest: { skipSplash } })
          // Only for the first load: later ones keep what the app has stored.
          if (localStorage.getItem('prepared')) return
          localStorage.setItem('prepared', '1')
          Object.assign(localStorage, entries)
        },
        { entries, skipSplash: !withSplash },
      )
      if (!hasLongAnimations) await context.addInitScript(pauseLongAnimations)
      const page = await context.newPage()
      watch(page, errors)
      // The map's code never loads.
      if (!withMap) await page.route('**/createMap-*.js', () => {})
      await prepare?.(page)
      await page.goto(origin + path)
      return page
    },
    takeErrors: () => errors.splice(0),
    async closePages() {
      await Promise.all(contexts.splice(0).map(context => context.close()))
    },
    async close() {
      await browser.close()
      await server.close()
    },
  }
}
