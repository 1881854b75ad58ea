import { type Engine } from './engine'
import { type Path, type View } from './screen'

type Name = string | RegExp

const LONGEST_WAIT = 15_000
const LONGEST_REST = 3000

const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

/** What a screen reader calls it. */
const nameOf = ({ props, children }: View): string =>
  String(props.accessibilityLabel ?? props.text ?? children.map(nameOf).join(' ').trim())

const matches = (view: View, name: Name) => (typeof name === 'string' ? nameOf(view) === name : name.test(nameOf(view)))

const hasActions = ({ props }: View) => props.accessibilityActions
const isButton = (view: View) => view.props.onClick || hasActions(view)
const isAny = () => true
const isTransparent = ({ props }: View) => props.opacity === 0
const isField = ({ type }: View) => type.includes('TextInput')

/** Uses the app as people do. What is looked for may still have to come. */
export function makePhone(engine: Engine, faults: readonly string[]) {
  const { platform, screen, keyboard, rules, motion, timers, network, emit, allowed } = engine

  async function find(name: Name, isWanted: (view: View) => unknown, findObstacle = rules.whyUnseen): Promise<Path> {
    const end = Date.now() + LONGEST_WAIT
    let obstacle: string | undefined
    while (Date.now() < end && !faults.length) {
      // Later ones lie above earlier ones.
      for (const view of screen.visible().reverse()) {
        if (!isWanted(view) || !matches(view, name)) continue
        const path = screen.pathTo(view)!
        obstacle = findObstacle(path)
        if (!obstacle) return path
      }
      await Promise.race([screen.nextDrawing(), wait(50)])
    }
    if (obstacle) throw new Error(`${name} ${obstacle}`)
    const texts = screen.visible().flatMap(({ props }) => props.text ?? [])
    throw new Error(`Nothing is called ${name} among ${texts.join(' · ')}`)
  }

  const see = (name: Name) => find(name, isAny)
  const touch = async (name: Name, isWanted: (view: View) => unknown) =>
    (await find(name, isWanted, path => rules.whyUnseen(path) ?? rules.whyUntouched(path))).at(-1)!

  const press = async (name: Name) => {
    const view = await touch(name, isButton)
    if (view.props.onClick) screen.fire(view, 'topClick')
    else screen.fire(view, 'topAccessibilityAction', { actionName: 'activate' })
  }

  return {
    see,
    press,
    /** A press on a row that has only just come to its place doesn't count, so people press again. */
    openRow: async (row: Name, page: Name) => {
      const isOpen = () => screen.visible().some(view => matches(view, page))
      for (let presses = 0; presses < 5 && !isOpen(); presses++) {
        await press(row)
        for (let waits = 0; waits < 40 && !isOpen(); waits++) await wait(50)
      }
      await see(page)
    },
    /** The second tap on what has just opened it: nothing may come of that. */
    pressTooEarly: async (name: Name) => {
      if (!rules.whyUntouched(await find(name, isButton))) throw new Error(`A double tap also presses ${name}`)
    },
    /** One of the actions that a long press offers. */
    choose: async (name: Name, actionName: string) => {
      const view = await touch(name, hasActions)
      screen.fire(view, 'topAccessibilityAction', { actionName })
    },
    /** By one value. */
    turn: async (wheel: Name) => {
      const view = await touch(wheel, hasActions)
      screen.fire(view, 'topAccessibilityAction', { actionName: 'increment' })
    },
    /** The keyboard stays open. */
    type: async (name: Name, text: string) => {
      const field = await touch(name, isField)
      keyboard.open(field)
      await find(name, isField)
      screen.fire(field, 'topChange', { text, eventCount: 1 })
    },
    closeKeyboard: () => keyboard.close(),
    /** What was still transparent when it was drawn has come in. */
    endMotion: async (name: Name) => {
      const moved = (await see(name)).filter(isTransparent)
      if (!moved.length) throw new Error(`${name} doesn't come in`)
      moved.forEach(view => motion.end(view, { opacity: 1 }))
    },
    seeOpaque: (name: Name) => find(name, isAny, path => (path.some(isTransparent) ? 'is transparent' : undefined)),
    /** To another app and back. */
    leaveFor: async (ms: number) => {
      emit('appStateDidChange', { app_state: 'background' })
      timers.stop()
      await wait(ms)
      timers.goOn()
      emit('appStateDidChange', { app_state: 'active' })
    },
    openLink: (url: string) => emit('url', { url }),
    /** An iPhone hands over what is picked without any permission. */
    asksForPhotos: platform === 'android',
    allow: (what: 'photos') => allowed.add(what),
    /** Until everything is answered and drawn. Something may go on for ever, so not for too long. */
    rest: async () => {
      const end = Date.now() + LONGEST_REST
      do await wait(100)
      while (Date.now() < end && !(network.isQuiet() && screen.isStill()))
    },
  }
}

export type Phone = ReturnType<typeof makePhone>
