import { type Engine } from './engine'
import { type View } from './screen'

type Name = string | RegExp

const LONGEST_WAIT = 15_000
const LONGEST_REST = 3000

const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

/** What a screen reader calls it. */
const nameOf = ({ props, children }: View): string =>
  String(props.accessibilityLabel ?? props.text ?? children.map(nameOf).join(' ').trim())

const matches = (view: View, name: Name) => (typeof name === 'string' ? nameOf(view) === name : name.test(nameOf(view)))

/** Uses the app as people do. What is looked for may still have to come. */
export function makePhone({ screen, network, emit, allowed }: Engine, faults: readonly string[]) {
  async function find(name: Name, isWanted: (view: View) => unknown = () => true): Promise<View> {
    const end = Date.now() + LONGEST_WAIT
    while (Date.now() < end && !faults.length) {
      // Later ones lie above earlier ones.
      const found = screen.visible().findLast(view => isWanted(view) && matches(view, name))
      if (found) return found
      await wait(50)
    }
    const texts = screen.visible().flatMap(({ props }) => props.text ?? [])
    throw new Error(`Nothing is called ${name} among ${texts.join(' · ')}`)
  }

  return {
    see: (name: Name) => find(name),
    press: async (name: Name) => {
      const view = await find(name, ({ props }) => props.onClick || props.accessibilityActions)
      if (view.props.onClick) screen.fire(view, 'topClick')
      else screen.fire(view, 'topAccessibilityAction', { actionName: 'activate' })
    },
    /** By one value. */
    turn: async (wheel: Name) => {
      const view = await find(wheel, ({ props }) => props.accessibilityActions)
      screen.fire(view, 'topAccessibilityAction', { actionName: 'increment' })
    },
    type: async (name: Name, text: string) => {
      const field = await find(name, ({ type }) => type.includes('TextInput'))
      screen.fire(field, 'topChange', { text, eventCount: 1 })
    },
    openLink: (url: string) => emit('url', { url }),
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
