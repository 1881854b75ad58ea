// Takes screenshots of every screen in both themes, for reviewing changes. Also reports accessibility problems, and
// text keys without a text.
import { mkdirSync } from 'node:fs'
import { join } from 'node:path'

import { type AxeResults, source as axeSource } from 'axe-core'
import { type Page } from 'playwright-core'

import * as pl from '../src/i18n/pl'
import { openDiscovery, openLivePanel } from './addButtonMenu'
import { type App, type OpenOptions, startApp, waitForStableRows, tap } from './harness'
import { openWizardStep } from './openWizardStep'

const folder = join(__dirname, '../screenshots')

const buyer = 'kupujacy@example.com'
const seller = 'sprzedajacy@example.com'
const admin = 'admin@example.com'
/** This account has verified neither email nor phone number. */
const newcomer = 'nowy@example.com'

/** Presses tabs and buttons one after the other. */
const press =
  (...names: (string | RegExp)[]) =>
  async (page: Page) => {
    for (const name of names) {
      const button = page.getByRole('button', { name, exact: true })
      await tap(page.getByRole('tab', { name, exact: true }).or(button))
    }
  }

const openDeal = (id: number, ...names: (string | RegExp)[]) => {
  const row = new RegExp(`^TX-${id},`)
  return async (page: Page) => {
    await press(/^Wiadomości/)(page)
    await page.getByRole('button', { name: row }).waitFor()
    await waitForStableRows(page.getByRole('button', { name: /^TX-/ }))
    await press(row, ...names)(page)
  }
}

type Stop = { name: string; open?: OpenOptions; go?: (page: Page) => Promise<void> }

/** Add a line for each new screen: its name, how to open the app, and the way to the screen. */
const stops: Stop[] = [
  { name: 'tabs-guest' },
  { name: 'tabs-signed-in', open: { signedInAs: buyer } },
  {
    name: 'nothing-nearby',
    open: { prepare: page => page.context().setGeolocation({ latitude: 53.05, longitude: 23.75 }) },
  },
  { name: 'own-listings', open: { signedInAs: seller }, go: press('Moje') },
  { name: 'favorites', open: { signedInAs: buyer }, go: press('Moje', 'Ulubione') },
  { name: 'favorites-pushes', open: { signedInAs: buyer }, go: press('Moje', 'Ulubione', /Dever/) },
  { name: 'radar-gate', go: press(/Vidi Vazev/) },
  {
    name: 'radar-calibration',
    open: { signedInAs: buyer },
    go: async page => {
      await press(/Vidi Vazev/)(page)
      await tap(page.getByRole('switch', { name: /Vidi Vazev/ }))
    },
  },
  { name: 'direct-chats', open: { signedInAs: buyer }, go: press(/^Wiadomości/, /Contact/) },
  { name: 'direct-chats-edited', open: { signedInAs: buyer }, go: press(/^Wiadomości/, /Contact/, 'Edytuj') },
  { name: 'direct-chat', open: { signedInAs: buyer }, go: press(/^Wiadomości/, /Contact/, /Beata Mazur/) },
  { name: 'listing', open: { signedInAs: buyer, path: '/?offerId=25' } },
  { name: 'listing-photos', open: { signedInAs: buyer, path: '/?offerId=36' }, go: press('Otwórz galerię zdjęć') },
  { name: 'listing-place', open: { signedInAs: buyer, path: '/?offerId=36' }, go: press(/^Warszawa/) },
  { name: 'listing-seller', open: { signedInAs: buyer, path: '/?offerId=36' }, go: press(/Ocena/) },
  { name: 'listing-own', open: { signedInAs: seller, path: '/?offerId=2' } },
  { name: 'listing-ended', open: { signedInAs: buyer, path: '/?offerId=12' } },
  { name: 'listing-guest', open: { path: '/?offerId=1' } },
  { name: 'report', open: { signedInAs: buyer, path: '/?offerId=1' }, go: press('Więcej opcji', 'Zgłoś ofertę') },
  {
    name: 'block',
    open: { signedInAs: buyer, path: '/?offerId=1' },
    go: press('Więcej opcji', 'Zablokuj sprzedającego'),
  },
  { name: 'search', go: press('Wyszukiwanie rozszerzone', /^Dodatkowe parametry/) },
  { name: 'area-picker', go: press('Wyszukiwanie rozszerzone', /^Dodatkowe parametry/, /^Otwórz mapę/) },
  { name: 'gallery', go: press('Galeria', 'Filtry') },
  { name: 'deals', open: { signedInAs: buyer }, go: press(/^Wiadomości/) },
  { name: 'deals-of-a-seller', open: { signedInAs: seller }, go: press(/^Wiadomości/, /^STOS/) },
  { name: 'deals-guest', go: press(/^Wiadomości/) },
  { name: 'deals-empty', open: { signedInAs: newcomer }, go: press(/^Wiadomości/) },
  {
    name: 'deal-partner',
    open: { signedInAs: buyer },
    go: async page => {
      await press(/^Wiadomości/)(page)
      await tap(page.getByRole('button', { name: 'Sprzedający: Marek Zawada' }).first())
    },
  },
  { name: 'deal-chat', open: { signedInAs: buyer }, go: openDeal(5, 'Nie teraz') },
  { name: 'deal-price', open: { signedInAs: buyer }, go: openDeal(3, /^CENA/, 'Kontroferta') },
  {
    name: 'deal-decision',
    open: { signedInAs: seller },
    go: openDeal(4, /^Ostateczna decyzja/, 'POTWIERDZAM'),
  },
  { name: 'sign-in', go: press('Profil') },
  { name: 'registration', go: press('Profil', /Zarejestruj się/) },
  { name: 'forgotten-password', go: press('Profil', 'Nie pamiętasz hasła?') },
  {
    name: 'session-ended',
    open: {
      signedInAs: buyer,
      prepare: page => page.route(/\/api\/mobile\/v1\/auth$/, route => route.fulfill({ status: 401 })),
    },
  },
  { name: 'profile', open: { signedInAs: newcomer }, go: press('Profil') },
  {
    name: 'profile-administrator',
    open: { signedInAs: admin },
    go: async page => {
      await press(/^Profil/)(page)
      await page.getByText('Weryfikacja prawna').scrollIntoViewIfNeeded()
    },
  },
  { name: 'own-reviews', open: { signedInAs: seller }, go: press('Profil', /komentarz/) },
  { name: 'notifications', open: { signedInAs: buyer }, go: press('Profil', /^Powiadomienia push/) },
  { name: 'blocked-people', open: { signedInAs: buyer }, go: press('Profil', /^Zablokowane osoby/) },
  { name: 'edit-name', open: { signedInAs: newcomer }, go: press('Profil', 'Zmień imię i nazwisko') },
  { name: 'edit-email', open: { signedInAs: newcomer }, go: press('Profil', /^E-mail/, 'Zmień adres') },
  { name: 'edit-phone', open: { signedInAs: newcomer }, go: press('Profil', /^Telefon/) },
  { name: 'sms-verification', open: { signedInAs: newcomer }, go: press('Profil', /^Telefon/, 'Zweryfikuj SMS') },
  { name: 'delete-account', open: { signedInAs: newcomer }, go: press('Profil', 'Usuń konto') },
  { name: 'terms', open: { signedInAs: newcomer }, go: press('Profil', /^Regulamin/) },
  { name: 'privacy', open: { signedInAs: newcomer }, go: press('Profil', /^Polityka prywatności/) },
  { name: 'open-houses', open: { signedInAs: buyer }, go: press('Profil', /^Dzień otwartych drzwi\./) },
  { name: 'open-house', open: { signedInAs: buyer }, go: press('Profil', /^Dzień otwartych drzwi\./, /^Wygodne/) },
  { name: 'open-house-own', open: { signedInAs: seller }, go: press('Profil', /^Dzień otwartych drzwi\./, /^Wygodne/) },
  {
    name: 'open-house-new',
    open: { signedInAs: seller },
    go: press('Profil', /^Dzień otwartych drzwi\./, 'Zorganizuj dzień otwarty'),
  },
  { name: 'live-panel', open: { signedInAs: buyer }, go: openLivePanel },
  { name: 'own-listings-managed', open: { signedInAs: seller }, go: press('Profil', /^Zarządzaj ogłoszeniami/) },
  {
    name: 'own-listing-actions',
    open: { signedInAs: seller },
    go: press('Profil', /^Zarządzaj ogłoszeniami/, 'Zakończone', 'Zarządzaj: Działka z mediami przy drodze'),
  },
  { name: 'own-listing-edited', open: { signedInAs: seller, path: '/?offerId=2' }, go: press(/^Edytuj/) },
  {
    name: 'own-listing-note',
    open: { signedInAs: seller },
    go: press('Profil', /^Zarządzaj ogłoszeniami/, 'Zarządzaj: Wygodne mieszkanie, 3 pokoje', /^Komentarze/),
  },
  {
    name: 'portal-import',
    open: { signedInAs: seller },
    go: async page => {
      await press('Profil', /^Import z portali/)(page)
      await page.getByLabel('Link do oferty').fill('https://www.olx.pl/oferta/mieszkanie-przy-parku')
      await press('Analizuj link')(page)
      await page.getByText('Podgląd draftu').waitFor()
    },
  },
  { name: 'auctions', open: { signedInAs: buyer }, go: press('Profil', /^Licytacja\./) },
  { name: 'auction', open: { signedInAs: buyer }, go: press('Profil', /^Licytacja\./, /Aktualna oferta/) },
  {
    name: 'auction-new',
    open: { signedInAs: seller },
    go: press('Profil', /^Licytacja\./, 'Uruchom licytację'),
  },
  { name: 'discovery', open: { signedInAs: buyer }, go: openDiscovery },
  { name: 'wizard-type', open: { signedInAs: seller }, go: openWizardStep(1) },
  { name: 'wizard-place', open: { signedInAs: seller }, go: openWizardStep(2) },
  { name: 'wizard-parameters', open: { signedInAs: seller }, go: openWizardStep(3) },
  { name: 'wizard-price', open: { signedInAs: 'agent@example.com' }, go: openWizardStep(4) },
  { name: 'wizard-media', open: { signedInAs: seller }, go: openWizardStep(5) },
  { name: 'wizard-summary', open: { signedInAs: seller }, go: openWizardStep(6) },
  { name: 'admin-listings', open: { signedInAs: admin }, go: press(/^Profil/, /^Baza Ofert/) },
  { name: 'admin-users', open: { signedInAs: admin }, go: press(/^Profil/, /^Użytkownicy/, /^Sortowanie/) },
  { name: 'admin-user', open: { signedInAs: admin }, go: press(/^Profil/, /^Użytkownicy/, /^Wiktor Czapla/) },
  { name: 'admin-reports', open: { signedInAs: admin }, go: press(/^Profil/, /^Zgłoszenia UGC/, /^Myląca oferta/) },
  { name: 'admin-radar', open: { signedInAs: admin }, go: press(/^Profil/, /^Analityka Rivezo/) },
  { name: 'admin-deals', open: { signedInAs: admin }, go: press(/^Profil/, /^Dealroom Check/) },
  { name: 'admin-deal', open: { signedInAs: admin }, go: press(/^Profil/, /^Dealroom Check/, '#4') },
  { name: 'admin-land-register', open: { signedInAs: admin }, go: press(/^Profil/, /^Weryfikacja prawna/) },
  { name: 'admin-server', open: { signedInAs: admin }, go: press(/^Profil/, /^Brontavi™ CORE/) },
  { name: 'admin-statistics', open: { signedInAs: admin }, go: press(/^Profil/, /^Statystyki/) },
  { name: 'admin-market', open: { signedInAs: admin }, go: press(/^Profil/, /^Statystyki/, 'Rynek') },
  { name: 'admin-visitors', open: { signedInAs: admin }, go: press(/^Profil/, /^Statystyki/, 'Live IP') },
  { name: 'admin-import', open: { signedInAs: admin }, go: press(/^Profil/, /^Amer KEI/, 'Wybierz najnowsze') },
  { name: 'showroom', open: { path: '/?showroom' } },
]

const bareKey = new RegExp(`\\b(${Object.keys(pl).join('|')})(\\.\\w+)+`)

/** Disabled axe rules. */
const KNOWN_RULES = [
  // The colours are part of the design.
  'color-contrast',
  // Rules for documents, which an app isn't.
  'region',
  'landmark-one-main',
  'page-has-heading-one',
  // A card's label is shorter than its text.
  'label-content-name-mismatch',
  // Chromium makes scroll containers focusable by itself.
  'scrollable-region-focusable',
]

async function findBarriers(page: Page): Promise<string[]> {
  await page.evaluate(axeSource)
  const rules = Object.fromEntries(KNOWN_RULES.map(rule => [rule, { enabled: false }]))
  const { violations } = await page.evaluate<AxeResults>(`axe.run(${JSON.stringify({ rules })})`)
  return violations.map(({ id, help, nodes }) => `${id}: ${help} (${nodes.length}), like ${nodes[0]?.html}`)
}

async function openStop(app: App, { open, go }: Stop, theme: 'light' | 'dark' = 'light') {
  const page = await app.open({ ...open, theme })
  await go?.(page)
  // Waits for pictures and short animations. Without a GPU the map draws only when a screenshot is taken.
  await page.waitForTimeout(1500)
  await page.screenshot()
  await page.waitForTimeout(700)
  return page
}

async function takeScreenshot(app: App, stop: Stop, theme: 'light' | 'dark') {
  const { name } = stop
  const page = await openStop(app, stop, theme)
  await page.screenshot({ path: join(folder, `${name}-${theme}.png`) })
  const [key] = (await page.locator('body').innerText()).match(bareKey) ?? []
  if (key) console.error(`${name} shows a key in place of its text: ${key}`)
  // Problems don't depend on the theme.
  const barriers = theme === 'light' ? await findBarriers(page) : []
  for (const barrier of barriers) console.error(`${name}: ${barrier}`)
}

/** Renews the small pictures in the README. */
async function takeReadmePictures() {
  const app = await startApp()
  for (const name of ['tabs-signed-in', 'listing', 'radar-calibration', 'deal-chat']) {
    const page = await openStop(
      app,
      stops.find(stop => stop.name === name)!,
    )
    const path = join(__dirname, `../docs/images/${name}.jpg`)
    await page.screenshot({ path, type: 'jpeg', quality: 80, scale: 'css' })
    await app.closePages()
  }
  await app.close()
}

async function takeTour(wanted: string[]) {
  mkdirSync(folder, { recursive: true })
  const app = await startApp()
  const failed: string[] = []
  for (const stop of stops) {
    if (wanted.length && !wanted.some(word => stop.name.includes(word))) continue
    for (const theme of ['light', 'dark'] as const) {
      await takeScreenshot(app, stop, theme).catch(error => {
        console.error(error)
        failed.push(`${stop.name}-${theme}`)
      })
      await app.closePages()
    }
    console.log(stop.name)
  }
  for (const error of app.takeErrors()) console.error(error)
  await app.close()
  if (!failed.length) return
  console.error(`\nFailed: ${failed.join(', ')}`)
  process.exitCode = 1
}

const wanted = process.argv.slice(2)
void (wanted[0] === 'readme' ? takeReadmePictures() : takeTour(wanted))
