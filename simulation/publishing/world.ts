/*
 * Lets two people publish from two wizard tabs against one service, and checks what ends up in its
 * database. `take` performs one step, either by itself or as an event in the midst of a
 * publication. `end` comes last: it settles the tabs, retries what hasn't succeeded and counts the
 * listings. Both tabs share the signed-in person, the homes and the titles reported as successful.
 * Broken rules are collected in `faults` instead of thrown, so the caller has to look there after
 * `end`.
 */
import { signIn, signOutEverywhere } from '../../service/accounts/tokens'
import { type ListingRow } from '../../service/listings/store'
import { type NetworkFault } from '../lib/device'
import { advanceTime, runToCompletion } from '../lib/fakeTime'
import { startService } from '../lib/service'
import { makeWizardTabs } from './browser'
import { type Home, sentFiles, expectedRow } from './homes'
import { makeWizard } from './wizard'

export type Person = { id: number; email: string; role: 'PRIVATE' | 'AGENT' }

/** Described homes by their titles, which are unique, with the person who published them. */
export type Homes = Map<string, { home: Home; owner?: Person }>

type Act = {
  act: string
  tab: number
  home?: Home
  fates?: NetworkFault[]
  /** An event right after the publication's request number `call`. */
  meanwhile?: { act: string; call: number } | null
}

/** A private owner and an agent publish homes in two tabs of one browser. */
export async function makeWorld() {
  const service = await startService()
  const { db, nameOf } = service
  const people = (['PRIVATE', 'AGENT'] as const).map((role, index): Person => {
    const email = `osoba${index}@example.com`
    return { id: service.addUser(email, { role }), email, role }
  })
  const homes: Homes = new Map()
  const congratulated = new Set<string>()
  const faults: string[] = []
  // One sign-in for the whole browser: a change of person reaches both tabs. Null while nobody is
  // signed in.
  let present: { person: Person; token: string } | null = null

  /** Describes the first wrong field of a listing. Empty if all is as the owner described it. */
  function faultOf(listing: ListingRow): string {
    const { home, owner } = homes.get(listing.title)!
    // The owner is whoever first pressed publish for this home, so a retry under another account
    // doesn't change whom it should belong to.
    if (listing.userId !== owner?.id) return 'belongs to another account'
    const images = JSON.parse(listing.images) as string[]
    const plan = listing.floorPlanUrl
    const found = { ...listing, photos: images.map(nameOf), plan: plan && nameOf(plan) }
    const wanted = { ...expectedRow(home, listing.title, owner), ...sentFiles(home, listing.title) }
    // Compares as JSON, since the photos are arrays and would never be equal by identity. Only the
    // wanted columns are checked; others may hold anything.
    const wrong = Object.entries(wanted).find(
      ([name, value]) => JSON.stringify(found[name as keyof typeof found]) !== JSON.stringify(value),
    )
    return wrong ? `has ${wrong[0]} ${String(found[wrong[0] as keyof typeof found])}, not ${String(wrong[1])}` : ''
  }

  const onMarket = (title: string) =>
    db.all<ListingRow>("SELECT * FROM listings WHERE title = ? AND state = 'ACTIVE'", title)

  const wizards = makeWizardTabs(service, 2).map(tab =>
    makeWizard(tab, {
      homes,
      present: () => present,
      isCongratulated: title => congratulated.has(title),
      fail: fault => void faults.push(fault),
      congratulate: title => {
        congratulated.add(title)
        // Counted at the moment of the report, so a listing that becomes complete only later is
        // still a fault.
        const whole = onMarket(title).filter(listing => faultOf(listing) === '')
        if (whole.length !== 1)
          faults.push(`The app reported success, but the market has ${whole.length} complete listings of "${title}"`)
        // Compares objects, not ids, which works because each person comes from the one `people`
        // array.
        if (present && present.person !== homes.get(title)!.owner)
          faults.push(`The app reported the success of "${title}" to another user`)
      },
    }),
  )

  function letIn(person: Person | null) {
    // Makes a new token each time, even for the person who is already signed in.
    present = person && { person, token: signIn(db, person.id, Date.now()) }
    for (const wizard of wizards) wizard.letIn()
  }
  letIn(people[0]!)

  /** Returns the texts of the dialogs that a publication has shown. */
  async function take({ act, tab, home, fates = [], meanwhile }: Act): Promise<string | void> {
    const wizard = wizards[tab]!
    if (act === 'describe') return wizard.describe(home!)
    if (act === 'publish') {
      // Set before the press, so that requests are counted from the first one. Without an event
      // the count is 0, which never fires and also replaces what an earlier publication had set.
      wizard.interrupt(meanwhile?.call ?? 0, () => take({ act: meanwhile!.act, tab }))
      return wizard.publish(fates)
    }
    if (act === 'restart') await wizard.start()
    if (act === 'comeBack') return wizard.lookForRests()
    // `present` stays as it is, so the tabs go on with the token they have until someone is let in
    // again.
    if (act === 'endSessions' && present) signOutEverywhere(db, present.person.id)
    if (act === 'signInAgain') letIn(present?.person ?? people[0]!)
    // If nobody is signed in, this picks the first person.
    if (act === 'letOtherIn') letIn(people.find(person => person !== present?.person)!)
    if (act === 'signOut') letIn(null)
  }

  /** After any faults, another try succeeds, and each home is on the market once or not at all. */
  async function end() {
    // Publications still under way have to finish before the retries, as a busy wizard refuses to
    // publish.
    for (const wizard of wizards) await wizard.settle()
    await advanceTime(2 * 60_000)
    // Signs in afresh, as the last steps may have ended the sessions or signed the user out.
    letIn(present?.person ?? people[0]!)
    for (const wizard of wizards) {
      const title = wizard.title()
      // Skips a tab without a described home, whose title is empty, and a home whose success was
      // already reported.
      if (!homes.has(title) || congratulated.has(title)) continue
      const said = await runToCompletion(wizard.publish([]))
      if (!congratulated.has(title)) faults.push(`Publishing "${title}" fails again without network faults: ${said}`)
    }
    // Each person needs a turn, because the app looks for interrupted publications as the user who
    // is signed in.
    for (const person of people) {
      letIn(person)
      await runToCompletion(wizards[0]!.lookForRests())
    }
    for (const title of homes.keys()) {
      const listings = onMarket(title)
      // No listing at all is fine only if success was never reported, for instance when a new
      // description replaced the draft after a failure.
      const isRight = listings.length === 1 || (listings.length === 0 && !congratulated.has(title))
      if (!isRight) faults.push(`"${title}" is on the market ${listings.length} times`)
      for (const listing of listings) if (faultOf(listing)) faults.push(`"${title}" ${faultOf(listing)}`)
    }
    for (const { title } of db.all<ListingRow>("SELECT * FROM listings WHERE state = 'SOLD'"))
      faults.push(`"${title}" is stored as sold, but was never sold`)
    // Closed last, since the checks above still read the database.
    await service.close()
  }

  return { take, end, faults }
}
