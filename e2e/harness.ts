import { type AddressInfo } from 'node:net'
import { join } from 'node:path'

import { type Browser, type BrowserContext, chromium, type Locator, type Page } from 'playwright-core'

import { createService } from '../service/createService'
import { systemClock } from '../service/lib/clock'

const builtApp = join(__dirname, '../dist/web')

export const PASSWORD = 'Haslo123!'

export interface OpenOptions {
  /** The e-mail address of a sample account. */
  signedInAs?: string
  language?: 'pl' | 'en' | 'ru'
  theme?: 'light' | 'dark'
  /** The launch animation takes six seconds; tests that don't look at it skip it. */
  withSplash?: boolean
  /** Without a graphics card the map takes seconds; tests that don't look at it do without. True when not given. */
  withMap?: boolean
  /** False for a computer with nothing but a mouse. */
  hasTouch?: boolean
  path?: string
  /** More entries of the device's key-value storage. */
  storage?: Record<string, string>
  /** Runs before the app loads, for instance to answer some calls otherwise. */
  prepare?: (page: Page) => Promise<unknown>
}

export interface App {
  origin: string
  service: ReturnType<typeof createService>['service']
  open: (options?: OpenOptions) => Promise<Page>
  /** What pages complained about since the last call; calls that the service refused aren't complaints. */
  takeErrors: () => string[]
  closePages: () => Promise<void>
  close: () => Promise<void>
}

/** So long lies between two taps of a person: what comes sooner is a double tap, and of that one tap counts. */
const TAP_MS = 360

/** Waits before a click that would come too soon. */
function tapAsPeopleDo(page: Page) {
  const locators = Object.getPrototypeOf(page.locator('body')) as Locator
  if (Object.hasOwn(locators, 'paced')) return
  const { click } = locators
  const tappedAt = new WeakMap<Page, number>()
  Object.assign(locators, {
    paced: true,
    async click(this: Locator, ...options: Parameters<Locator['click']>) {
      const early = TAP_MS - (Date.now() - (tappedAt.get(this.page()) ?? 0))
      if (early > 0) await new Promise(resolve => setTimeout(resolve, early))
      await click.apply(this, options)
      tappedAt.set(this.page(), Date.now())
    },
  })
}

/**
 * Pauses animations longer than 5 s. Without a GPU they cost a quarter of a core per page, and on a busy machine the flows
 * would take half as long again.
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

/** The service with fresh sample data, and a browser of phone size in front of it. */
export async function startApp({ webDir = builtApp, hasLongAnimations = true } = {}): Promise<App> {
  const browser: Browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH,
    // The map needs WebGL, which a machine without a graphics card has to work out itself.
    args: [
      '--use-gl=angle',
      '--use-angle=swiftshader',
      '--enable-unsafe-swiftshader',
      // The page around the map is drawn much faster in the plain way.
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
          // Only the first load of a context finds a device prepared; later ones keep what the app wrote.
          if (localStorage.getItem('prepared')) return
          localStorage.setItem('prepared', '1')
          Object.assign(localStorage, entries)
        },
        { entries, skipSplash: !withSplash },
      )
      if (!hasLongAnimations) await context.addInitScript(pauseLongAnimations)
      const page = await context.newPage()
      watch(page, errors)
      tapAsPeopleDo(page)
      // Its code never arrives.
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
