/*
 * Drives the app by keyboard and checks where the focus lands, what scrolls into view and what
 * closes. Each test opens its own page through the shared `app`. The helpers read
 * `document.activeElement` inside the browser and compare its aria-label, so labels serve as the
 * selectors here, and a changed wording breaks the tests. `waitForFocus` hands over only the
 * source of its pattern, which drops flags, while `tabTo` moves the focus itself and looks after
 * each key press.
 */
import { type Page } from 'playwright-core'

import { waitForStableRows, tap } from './harness'
import { useApp } from './useApp'

const app = useApp()

/** The label of the focused element. Null if nothing has the focus. */
const focused = (page: Page) => page.evaluate(() => document.activeElement?.getAttribute('aria-label'))

/** Waits until an element with this label has the focus. */
const waitForFocus = (page: Page, name: RegExp) =>
  page.waitForFunction(name => new RegExp(name).test(document.activeElement?.ariaLabel ?? ''), name.source)

/** Presses Tab until an element with this label has the focus. */
async function tabTo(page: Page, name: RegExp) {
  // The limit turns a focus trap or a wrong label into an error instead of an endless loop. Tab
  // comes before the first check, so an element that has the focus already isn't accepted at once.
  for (let tabs = 0; tabs < 60; tabs++) {
    await page.keyboard.press('Tab')
    // An element named by its text alone has no aria-label. It counts as an empty string here, and
    // Tab moves on.
    if (name.test((await focused(page)) ?? '')) return
  }
  throw new Error(`Pressing Tab never focuses ${name.source}`)
}

/** The dialog with the focus. A screen reader announces its name and description. */
const question = (page: Page, name: string, text: RegExp) =>
  page.getByRole('alertdialog', { name, description: text }).and(page.locator(':focus'))

test('Tab reaches only the open page, and Escape closes a page above it', async () => {
  const page = await app.open({ language: 'ru', signedInAs: 'kupujacy@example.com', withMap: false })
  await tap(page.getByRole('tab', { name: 'Профиль' }))
  expect(await page.evaluate(() => document.documentElement.lang)).toBe('ru')
  await page.getByRole('button', { name: 'Изменить имя и фамилию' }).focus()
  await page.keyboard.press('Shift+Tab')
  // Null means that the focus is on the body or on something without an aria-label. A labelled
  // control of a hidden page would return its label here.
  expect(await focused(page)).toBeNull()

  const terms = page.getByRole('button', { name: 'Условия использования' })
  await tap(terms)
  // Without this wait, the last line could find the button before Escape has done anything.
  await terms.waitFor({ state: 'hidden' })
  await page.getByRole('button', { name: /Закрыть/ }).waitFor()
  await page.keyboard.press('Escape')
  await terms.waitFor()
})

test('PageDown scrolls a page that has just opened, after a click on its text', async () => {
  const page = await app.open({ signedInAs: 'kupujacy@example.com', withMap: false })
  await tap(page.getByRole('tab', { name: 'Profil' }))
  await tap(page.getByRole('button', { name: /^Regulamin/ }))
  const heading = page.getByText('I. Regulamin korzystania z aplikacji')
  // The opened page takes the focus by itself. Only after that does the click on plain text test
  // whether PageDown still reaches the page.
  await page
    .getByRole('group', { name: /^Warunki/ })
    .and(page.locator(':focus'))
    .waitFor()
  await tap(heading)
  await page.keyboard.press('PageDown')
  // The heading must be wholly above the window: if its bottom is at 130, the page has to scroll
  // by more than 130 pixels.
  await page.waitForFunction(element => element!.getBoundingClientRect().bottom < 0, await heading.elementHandle())
})

test("the hidden pages of other tabs can't be scrolled into view", async () => {
  const page = await app.open({ signedInAs: 'kupujacy@example.com', withMap: false })
  await tap(page.getByRole('tab', { name: 'Profil' }))
  await page.getByRole('button', { name: /^Regulamin/ }).waitFor()
  await tap(page.getByRole('tab', { name: 'Radar' }))
  await page.getByRole('button', { name: /zł, / }).first().waitFor()
  // Users can't scroll a box with hidden overflow, but scripts and focus changes can. The browser
  // clamps `scrollLeft` to the possible range, so content that is 30 pixels too wide reads back
  // 30, and content that fits reads back 0.
  const canScrollAside = await page.evaluate(() =>
    [...document.querySelectorAll('#tabs *')].some(element => {
      // Only boxes at least as wide as the window matter. Narrower ones, such as a clipped text,
      // may well have hidden overflow.
      if (element.clientWidth < innerWidth || getComputedStyle(element).overflowX !== 'hidden') return false
      element.scrollLeft = 50
      return element.scrollLeft > 0
    }),
  )
  expect(canScrollAside).toBe(false)
  expect(await page.evaluate(() => document.documentElement.scrollHeight - innerHeight)).toBe(0)
})

/** Presses Tab `tabs` times. Each focused element must scroll into view, with nothing over it. */
async function tabInView(page: Page, tabs: number) {
  for (let tab = 0; tab < tabs; tab++) {
    await page.keyboard.press('Tab')
    // Polls, because scrolling may take a moment. A box at 20, 700 with a size of 100 by 40 is
    // probed at 70, 720, where the topmost element must be the focused one or lie within it.
    // Outside the window `elementFromPoint` returns null, which `contains` answers with false, so
    // the wait goes on.
    await page.waitForFunction(() => {
      const { x, y, width, height } = document.activeElement!.getBoundingClientRect()
      const found = document.elementFromPoint(x + width / 2, y + height / 2)
      return document.activeElement!.contains(found)
    })
  }
}

test("focused elements scroll into view, also in horizontal rows, and the tab bar doesn't cover them", async () => {
  const page = await app.open({ signedInAs: 'kupujacy@example.com', withMap: false })
  await tap(page.getByRole('tab', { name: 'Profil' }))
  // Gives the Tab order a known start, whatever the tap has focused.
  await page.getByRole('button', { name: 'Zmień imię i nazwisko' }).focus()
  await tabInView(page, 20)

  await tap(page.getByRole('tab', { name: 'Radar' }))
  await tap(page.getByRole('button', { name: /Vidi Vazev/ }))
  await tap(page.getByRole('switch', { name: /Vidi Vazev/ }))
  await page.getByRole('button', { name: 'Warszawa' }).focus()
  await tabInView(page, 30)
})

test('a tapped button gets no focus ring when the focus returns to it after typing', async () => {
  const page = await app.open({ signedInAs: 'kupujacy@example.com', withMap: false })
  await tap(page.getByRole('tab', { name: 'Profil' }))
  const editName = page.getByRole('button', { name: 'Zmień imię i nazwisko' })
  await tap(editName)
  // Typing makes the keyboard the latest input, after which browsers may draw a ring when a script
  // moves the focus. The tap alone wouldn't test that.
  await page.getByLabel('Imię', { exact: true }).pressSequentially('Ola')
  await page.keyboard.press('Escape')
  // Must come first: a button without the focus never matches `:focus-visible`, and the check
  // below would prove nothing.
  await editName.and(page.locator(':focus')).waitFor()
  expect(await editName.evaluate(button => button.matches(':focus-visible'))).toBe(false)
})

test('closing a deal returns the focus to its card; pin and delete work by keyboard', async () => {
  const page = await app.open({ signedInAs: 'kupujacy@example.com', withMap: false })
  await page.getByRole('tab', { name: /^Wiadomości/ }).press('Enter')
  await page.getByText('Nadchodzące prezentacje').waitFor()
  const deals = page.getByRole('button', { name: /^TX-/ })
  // `nth(4)` is looked up anew at each use, so rows that still move could make it a different deal
  // between reading the label and pressing Enter.
  await waitForStableRows(deals)
  const fifth = deals.nth(4)
  const name = (await fifth.getAttribute('aria-label'))!
  // A label such as "TX-12, Garden flat, today" gives the number "TX-12", and its second part,
  // "Garden flat", must begin the label focused in the opened deal. Both go into patterns
  // unescaped.
  const [number] = name.split(',') as [string]
  await fifth.press('Enter')
  await waitForFocus(page, new RegExp(`^${name.split(', ')[1]}`))
  await tabTo(page, /^Wstecz$/)
  await page.keyboard.press('Enter')
  await waitForFocus(page, new RegExp(`^${number},`))

  await tabTo(page, new RegExp(`^Przypnij: ${number}$`))
  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: `Odepnij: ${number}` }).waitFor()
  await page.getByRole('button', { name: `Usuń: ${number}` }).press('Enter')
  await page.getByRole('alertdialog').and(page.locator(':focus')).waitFor()
  await tabTo(page, /^Usuń$/)
  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: new RegExp(`^${number},`) }).waitFor({ state: 'detached' })
})

test('a failed sign-in moves the focus to the error dialog, and back to the button afterwards', async () => {
  const page = await app.open({ withMap: false })
  await page.getByRole('tab', { name: 'Profil' }).press('Enter')
  await page.getByLabel('E-mail').fill('kupujacy@example.com')
  await page.getByLabel('Hasło', { exact: true }).fill('Inne123!')
  const signIn = page.getByRole('button', { name: 'Zaloguj się', exact: true })
  // Enter is pressed on the button itself, so it has the focus before the dialog takes it. That is
  // where it must return.
  await signIn.press('Enter')
  await question(page, 'Błąd logowania', /^Nieprawidłowy e-mail lub hasło/).waitFor()
  await tabTo(page, /^OK$/)
  await page.keyboard.press('Enter')
  await signIn.and(page.locator(':focus')).waitFor()
})

test('runs no endless animations if the system asks for reduced motion', async () => {
  const page = await app.open({ withMap: false, prepare: page => page.emulateMedia({ reducedMotion: 'reduce' }) })
  await page.getByRole('button', { name: /^Vidi Vazev/ }).waitFor()
  await page.getByText('Otwórz Live').waitFor()
  await page.waitForTimeout(500)
  // An endless animation has an end time of Infinity and is counted. One of 300 ms after a delay
  // of 100 ms ends at 400 and isn't. A missing effect becomes NaN, which is not greater than 5000.
  const long = () =>
    document.getAnimations().filter(({ effect }) => Number(effect?.getComputedTiming().endTime) > 5000).length
  expect(await page.evaluate(long)).toBe(0)
})

test('a step of the wizard gets the focus when it opens, also on return from another tab', async () => {
  const page = await app.open({ signedInAs: 'sprzedajacy@example.com', withMap: false })
  await page.getByLabel('Dodaj ofertę').press('Enter')
  await waitForFocus(page, /^Dodaj ofertę$/)
  // The order matters, since each choice has to be reachable by Tab after the one before it.
  for (const choice of [/^Sprzedaż/, /^Mieszkanie/, /^Gotowe/, /^Dalej$/]) {
    await tabTo(page, choice)
    await page.keyboard.press('Enter')
  }
  await waitForFocus(page, /^Lokalizacja$/)
  await page.getByRole('tab', { name: 'Profil' }).press('Enter')
  await page.getByLabel('Dodaj ofertę').press('Enter')
  // The wizard must resume at the step it was left at, not at its beginning.
  await waitForFocus(page, /^Lokalizacja$/)
})

test('the menu of the add button and the swiping of listings work by keyboard', async () => {
  const page = await app.open({ signedInAs: 'nowy@example.com', withMap: false })
  // No key opens the menu: the focus on the button must be enough for Tab to reach its entry.
  await page.getByLabel('Dodaj ofertę').focus()
  await tabTo(page, /^Discovery$/)
  await page.getByText('Discovery', { exact: true }).waitFor()
  await page.keyboard.press('Enter')
  const card = page.getByRole('button', { name: /^Zobacz ofertę: / })
  await card.waitFor()
  const title = await card.getAttribute('aria-label')
  await tabTo(page, /^Podoba mi się$/)
  await page.keyboard.press('Enter')
  // `card` matches whichever listing is on top, so the full label is needed to tell that this one
  // has gone.
  await page.getByRole('button', { name: title! }).waitFor({ state: 'detached' })
  await card.waitFor()
})
