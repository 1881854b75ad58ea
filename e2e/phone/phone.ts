import { type Engine } from './engine'
import { type Path, type View } from './screen'

type Name = string | RegExp

const LONGEST_WAIT = 15_000
const LONGEST_REST = 3000

const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

/** The name that a screen reader announces. */
const nameOf = ({ props, children }: View): string =>
  String(props.accessibilityLabel ?? props.text ?? children.map(nameOf).join(' ').trim())

const matches = (view: View, name: Name) => (typeof name === 'string' ? nameOf(view) === name : name.test(nameOf(view)))

const hasActions = ({ props }: View) => props.accessibilityActions
const isButton = (view: View) => view.props.onClick || hasActions(view)
const isAny = () => true
const isTransparent = ({ props }: View) => props.opacity === 0
const isField = ({ type }: View) => type.includes('TextInput')

/** Uses the app as a person would. Each step waits for the view that it needs. */
export function makePhone(engine: Engine, faults: readonly string[]) {
  const { platform, screen, keyboard, rules, motion, timers, network, emit, allowed } = engine

  async function find(name: Name, isWanted: (view: View) => unknown, findObstacle = rules.whyUnseen): Promise<Path> {
    const end = Date.now() + LONGEST_WAIT
    let obstacle: string | undefined
    while (Date.now() < end && !faults.length) {
      // Later views lie above earlier ones.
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
    throw new Error(`Found no view named ${name} among ${texts.join(' · ')}`)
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
    /** Presses again until the page opens, because `PressGuard` ignores presses on rows that have just moved. */
    openRow: async (row: Name, page: Name) => {
      const isOpen = () => screen.visible().some(view => matches(view, page))
      for (let presses = 0; presses < 5 && !isOpen(); presses++) {
        await press(row)
        for (let waits = 0; waits < 40 && !isOpen(); waits++) await wait(50)
      }
      await see(page)
    },
    /** The second tap of a double tap must not press what the first one has opened. */
    pressTooEarly: async (name: Name) => {
      if (!rules.whyUntouched(await find(name, isButton))) throw new Error(`A double tap also presses ${name}`)
    },
    /** Chooses one of the accessibility actions that a long press offers. */
    choose: async (name: Name, actionName: string) => {
      const view = await touch(name, hasActions)
      screen.fire(view, 'topAccessibilityAction', { actionName })
    },
    /** Turns a wheel by one value. */
    turn: async (wheel: Name) => {
      const view = await touch(wheel, hasActions)
      screen.fire(view, 'topAccessibilityAction', { actionName: 'increment' })
    },
    /** Leaves the keyboard open. */
    type: async (name: Name, text: string) => {
      const field = await touch(name, isField)
      keyboard.open(field)
      await find(name, isField)
      screen.fire(field, 'topChange', { text, eventCount: 1 })
    },
    closeKeyboard: () => keyboard.close(),
    /** Ends the animation of a view that is drawn transparent at first. */
    endMotion: async (name: Name) => {
      const moved = (await see(name)).filter(isTransparent)
      if (!moved.length) throw new Error(`${name} has no opening animation`)
      moved.forEach(view => motion.end(view, { opacity: 1 }))
    },
    seeOpaque: (name: Name) => find(name, isAny, path => (path.some(isTransparent) ? 'is transparent' : undefined)),
    /** Switches to another app and back. */
    leaveFor: async (ms: number) => {
      emit('appStateDidChange', { app_state: 'background' })
      timers.stop()
      await wait(ms)
      timers.goOn()
      emit('appStateDidChange', { app_state: 'active' })
    },
    openLink: (url: string) => emit('url', { url }),
    /** iOS hands over picked photos without a permission. */
    asksForPhotos: platform === 'android',
    allow: (what: 'photos') => allowed.add(what),
    /**
     * Waits until all requests are answered and the screen is still. Gives up after a while, as some animations never
     * end.
     */
    rest: async () => {
      const end = Date.now() + LONGEST_REST
      do await wait(100)
      while (Date.now() < end && !(network.isQuiet() && screen.isStill()))
    },
  }
}

export type Phone = ReturnType<typeof makePhone>
