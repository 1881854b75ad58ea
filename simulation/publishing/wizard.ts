import { type NetworkFault } from '../lib/device'
import { runToCompletion } from '../lib/fakeTime'
import { type App } from './app'
import { type Tab } from './browser'
import { describe, type Home } from './homes'
import { type Homes, type Person } from './world'

type Around = {
  homes: Homes
  present: () => { person: Person; token: string } | null
  isCongratulated: (title: string) => boolean
  congratulate: (title: string) => void
  fail: (fault: string) => void
}

type Dialog = { title: string; text?: string; buttons?: readonly { onPress?: () => void }[] }

/** The wizard in one tab, and its user. */
export function makeWizard({ device, open, interrupt }: Tab, around: Around) {
  const { homes, present } = around
  let app: App | undefined
  let dialogs: Dialog[] = []
  let publishing: Promise<void> | null = null
  /** Title of the listing that is being published. The draft may have changed when that ends. */
  let published = ''

  const title = () => app?.drafts.getState().draft.title ?? ''

  function hear(dialog: Dialog) {
    dialogs.push(dialog)
    if (dialog.title === 'Gratulacje!') around.congratulate(published)
    const isLate = (title: string) => around.isCongratulated(title) && dialog.text?.includes(title)
    if (dialog.title === 'Publikacja przerwana' && [...homes.keys()].some(isLate))
      around.fail(`The app asks to retry a publication that has succeeded: ${dialog.text}`)
  }

  /** Presses the last button of each dialog. */
  const answerAll = () => dialogs.splice(0).forEach(({ buttons }) => buttons?.at(-1)?.onPress?.())

  /** The app does so after its start, a sign-in and a return to the app. */
  const lookForRests = async () => app?.withdrawInterrupted()

  function letIn() {
    const { person, token = null } = present() ?? {}
    const user = person && { ...person, phone: '', isVerifiedPhone: true, isEmailVerified: true }
    app?.session.setState({ user: (user ?? null) as never, token })
    if (user) void lookForRests()
  }

  async function start() {
    publishing = null
    dialogs = []
    const running = (app = await open())
    // An app that has ended shows no more dialogs, though its timers still run.
    Object.assign(app.dialogs, { showDialog: async (dialog: Dialog) => (running === app && hear(dialog), null) })
    letIn()
    return app
  }

  return {
    title,
    letIn,
    lookForRests,
    start,
    interrupt,
    describe: async (home: Home) => {
      const { drafts, usePublishing } = app ?? (await start())
      if (usePublishing.getState().isBusy) return
      answerAll()
      const title = `Dom numer ${String(homes.size + 1).padStart(4, '0')}`
      homes.set(title, { home })
      drafts.setState({ draft: describe(home, title) })
    },
    /** Returns the texts of the dialogs that publishing has shown. */
    publish: async (fates: readonly NetworkFault[]): Promise<string> => {
      answerAll()
      const home = homes.get(title())
      if (!app || !home || app.usePublishing.getState().isBusy) return 'Nothing to publish'
      const person = present()?.person
      home.owner ??= person
      published = title()
      device.fates = [...fates]
      const running = app
      publishing = running.publishOffer()
      await publishing
      const isSeen = running === app && present()?.person === person
      if (isSeen && dialogs.length === 0) around.fail(`The publication of "${published}" ended without a dialog`)
      return dialogs.map(({ title, text }) => `${title} ${text}`).join(' | ')
    },
    /** Waits for a running publication, without further faults. */
    settle: async () => {
      device.fates = []
      interrupt(0, () => {})
      if (publishing) await runToCompletion(publishing)
    },
  }
}
