import { type Device } from '../lib/device'
import { runToCompletion } from '../lib/fakeTime'
import { type Act } from './acts'
import { type App, load } from './app'
import { type Facts, type Model } from './model'

type Editor = ReturnType<App['makeEditor']>
type Form = ReturnType<Editor['getState']>['form']

export type World = {
  offerId: number
  userId: number
  token: string
  promises: Model
  /** Returns the original file name of an uploaded photo. */
  nameOf: (address: string) => string
}

/** An open form. `touched` has the owner's changes with the values before, `tried` those of failed saves. */
type Work = { editor: Editor; touched: Map<string, unknown>; tried: Set<string>; close: () => void }

/** Names that `unsavedChanges` gives to the fields. All other fields are pictures. */
const CHANGES: Record<string, ReturnType<App['unsavedChanges']>[number]> = {
  title: 'title',
  words: 'description',
  price: 'price',
  commission: 'commission',
  isExactLocation: 'location',
}

/** The listing's first values. */
export const ADDRESS = 'Lipowa 5'
export const TITLE = `Mieszkanie, ${ADDRESS}`
export const PRICE = 500_000
export const WORDS = `${ADDRESS}, spokojna okolica.`

/** The owner's own text, below the lines that the app generates. */
export const ownTextOf = (description: string) => description.split('\n').at(-1)

let picked = 0

/** The listing's owner on one device. */
export function makeOwner(device: Device, { offerId, userId, token, promises, nameOf }: World) {
  const page = `${userId} ${offerId}`
  let works: Work[] = []
  let app: App
  let work: Work | null = null
  let endSave: ((isSaved: boolean) => void) | null = null
  let saving: Promise<string> | null = null
  let savedOrder: string[] = []
  let savedTexts: unknown[] = []

  const photosIn = ({ photos }: Form) => photos.map(({ serverPath, key }) => nameOf(serverPath ?? key))
  const factsIn = (form: Form): Facts => {
    const { title, description, isExactLocation, floorPlan } = form
    const plan = floorPlan && nameOf(floorPlan.serverPath ?? floorPlan.key)
    const answer = app.readCommission(form)
    const commission = answer?.ok ? answer.percent : answer
    const facts = { title, words: ownTextOf(description), price: Number(form.price), commission, isExactLocation, plan }
    return new Map<string, unknown>(Object.entries(facts))
  }
  const valuesIn = (form: Form): Facts =>
    new Map([...factsIn(form), ...photosIn(form).map(name => [name, true] as const)])

  async function start() {
    endSave?.(false)
    saving = null
    work = null
    works = []
    app = await device.open(load)
    app.session.setState({ user: { id: userId, role: 'AGENT' } as never, token })
  }

  async function open(): Promise<Work | null> {
    if (work) return work
    let editor = app.unfinishedEditors.find(page)
    if (!editor) {
      const answer = await runToCompletion(app.loadOffer(offerId))
      if (!answer.ok || !answer.value) return null
      editor = app.makeEditor(offerId, answer.value)
    }
    const known = works.find(other => other.editor === editor)
    work = known ?? { editor, touched: new Map(), tried: new Set(), close: () => {} }
    if (!known) works.push(work)
    work.close = app.unfinishedEditors.open(page, editor)
    return work
  }

  /** Returns the error message, or an empty string after a success. */
  async function save(current: Work): Promise<string> {
    const { editor, touched, tried } = current
    const state = editor.getState()
    const values = valuesIn(state.form)
    const unsaved = app.unsavedChanges(state)
    const facts = new Map<string, unknown>()
    for (const [name, before] of touched) {
      const value = values.get(name) ?? false
      const isChange = value !== before || tried.has(name)
      // A field that isn't an unsaved change takes the listing's latest value.
      if (!isChange || !unsaved.includes(CHANGES[name] ?? 'images')) touched.delete(name)
      else facts.set(name, value)
    }
    savedOrder = photosIn(state.form)
    savedTexts = [values.get('title'), values.get('words')]
    const pressed = new Map(touched)
    touched.clear()
    const begun = promises.begin(device, facts)
    const end = (isSaved: boolean) => {
      if (endSave !== end) return
      endSave = null
      promises.end(begun, isSaved)
      if (isSaved) return tried.clear()
      for (const [name, before] of pressed) {
        tried.add(name)
        touched.set(name, before)
      }
    }
    endSave = end
    const { isSaved, text } = await app.unfinishedEditors.save(page, editor, () => app.saveOffer(editor))
    end(isSaved)
    return isSaved ? '' : text
  }

  /** Presses the save button. Without `isWaited`, the save runs on during the next actions. */
  async function press({ isWaited }: { isWaited: boolean }) {
    const current = await open()
    if (!current) return 'cannot be opened'
    if (saving && current.editor.getState().isSaving) return 'is already saving'
    if (app.unsavedChanges(current.editor.getState()).length === 0) return 'has nothing to save'
    saving = save(current)
    return isWaited ? runToCompletion(saving) : 'begun'
  }

  /** Returns the error message, or an empty string after a success. */
  async function reset({ editor, touched, tried }: Work) {
    const state = editor.getState()
    if (state.isSaving || app.unsavedChanges(state).length === 0) return 'has nothing to reset'
    const answer = await runToCompletion(app.fetchSavedOffer(state))
    if (!answer.ok || !answer.value) return 'cannot be loaded'
    app.resetForm(editor, answer.value)
    touched.clear()
    tried.clear()
    return ''
  }

  async function take(act: Act): Promise<unknown> {
    if (act.act === 'restart') return start()
    const current = await open()
    if (!current) return 'cannot be opened'
    if (act.act === 'save') {
      device.fates = [...act.fates]
      const said = await press(act)
      if (act.isWaited) device.fates = []
      return said
    }
    if (act.act === 'leave') {
      current.close()
      work = null
      return
    }
    if (act.act === 'reset') return reset(current)
    const { editor, touched } = current
    const before = valuesIn(editor.getState().form)
    const names = await change(editor, act)
    const after = valuesIn(editor.getState().form)
    for (const name of names ?? new Set([...before.keys(), ...after.keys()])) {
      const [old, value] = [before, after].map(values => values.get(name) ?? false)
      if (old !== value && !touched.has(name)) touched.set(name, old)
    }
  }

  /** Returns the names of picked and replaced pictures, or nothing if any value may have changed. */
  async function change(editor: Editor, act: Act): Promise<string[] | void> {
    const { form } = editor.getState()
    const { photos } = form
    const change = (form: Partial<Form>) => app.changeForm(editor, () => form)
    const pick = async (count: number, how: (editor: Editor) => Promise<unknown>) => {
      const names = Array.from({ length: count }, () => `p${(picked += 1)}.jpg`)
      app.fakePhotos.picked = names.map(name => ({ uri: `file:///${name}`, size: null }))
      await runToCompletion(how(editor))
      return names
    }
    if (act.act === 'removeAll' || act.act === 'exchange') change({ photos: [] })
    if (act.act === 'exchange') return [...photosIn({ ...form, photos }), ...(await pick(15, app.pickPhotos))]
    if (act.act === 'pick') return pick(act.count, app.pickPhotos)
    if (act.act === 'pickPlan') return [...(await pick(1, app.pickFloorPlan)), 'plan']
    if (act.act === 'remove') change({ photos: photos.filter((_, index) => index !== act.at % photos.length) })
    if (act.act === 'removePlan') change({ floorPlan: null })
    if (act.act === 'title') change({ title: form.title === TITLE ? 'Nowy tytuł' : TITLE })
    if (act.act === 'words') {
      const words = ownTextOf(form.description) === WORDS ? 'Blisko do szkoły.' : WORDS
      change({ description: form.description.replace(/.*$/, words) })
    }
    if (act.act === 'commission') {
      const percent = form.commission.percent === '2,5' ? '' : '2,5'
      change({ commission: { mode: 'percent', percent, amount: '' } })
    }
    if (act.act === 'price') change({ price: String(Number(form.price) === PRICE ? PRICE - 10_000 : PRICE) })
    if (act.act === 'exact') change({ isExactLocation: !form.isExactLocation })
    if (act.act === 'move') {
      const moved = photos[act.at % photos.length]
      const others = photos.filter(photo => photo !== moved)
      change({ photos: [...others.slice(0, act.to), ...(moved ? [moved] : []), ...others.slice(act.to)] })
    }
  }

  return {
    start,
    take,
    /** Waits for a save that is still running. */
    settle: async () => void (saving && (await runToCompletion(saving))),
    /** Saves once more, without network faults. */
    saveAgain: async () => {
      device.fates = []
      return (await open()) && press({ isWaited: true })
    },
    /** The order of the photos in the form when the last save began. */
    savedOrder: () => savedOrder,
    /** Title and description that the last save should have stored. */
    savedTexts: () => savedTexts,
    /** Whether the form points out exactly those own texts that reveal a hidden house number. */
    isWarned: () => {
      const state = work?.editor.getState()
      if (!state) return true
      const { title, description, isExactLocation } = state.form
      const reveals = (text = '') => !isExactLocation && text.includes(ADDRESS)
      const shown = app.linesToCheck(state)
      return reveals(title) === Boolean(shown.title) && reveals(ownTextOf(description)) === Boolean(shown.description)
    },
    /** The form's values, or null while it has unsaved changes. */
    saved: () => {
      const state = work?.editor.getState()
      if (!state || app.unsavedChanges(state).length > 0) return null
      return { facts: factsIn(state.form), photos: photosIn(state.form) }
    },
  }
}

export type Owner = ReturnType<typeof makeOwner>
