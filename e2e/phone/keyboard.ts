import { type Platform } from './nativeSource'
import { type Path, type Screen, size, type View } from './screen'

const HEIGHT = 336
const frame = { screenX: 0, screenY: size.height - HEIGHT, width: size.width, height: HEIGHT }

const isLayer = ({ props }: View) => props.role === 'dialog' || props.role === 'alertdialog'

/** Another page lies over the one with this view. */
const isLeft = (path: Path) =>
  path.some(({ type, children }, depth) => type === 'RNSScreenStack' && children.at(-1)?.tag !== path[depth + 1]?.tag)

/** The phone's keyboard, which stays open until the app takes the focus from its field. */
export function makeKeyboard(platform: Platform, screen: Screen, emit: (event: string, body: unknown) => void) {
  let field: View | undefined
  const scrolled = new Set<number>()

  const tell = (change: 'Show' | 'Hide') => {
    const events = platform === 'ios' ? ['keyboardWill', 'keyboardDid'] : ['keyboardDid']
    for (const event of events) emit(event + change, { duration: 250, easing: 'keyboard', endCoordinates: frame })
    screen.layOutAgain()
  }

  function open(view: View) {
    if (view.tag === field?.tag) return
    if (field) screen.fire(field, 'topBlur')
    scrolled.clear()
    field = view
    screen.fire(view, 'topFocus')
    tell('Show')
  }

  function close() {
    if (!field) return
    if (screen.pathTo(field)) screen.fire(field, 'topBlur')
    field = undefined
    tell('Hide')
  }

  screen.onCommand((view, command) => {
    if (command.startsWith('scroll')) scrolled.add(view.tag)
    if (command === 'focus') setTimeout(open, 0, view)
    if (command === 'blur' && view.tag === field?.tag) setTimeout(close)
  })
  screen.onDrawn(() => {
    const path = field && screen.pathTo(field)
    if (field && (!path || isLeft(path))) setTimeout(close)
  })

  return {
    open,
    close,
    /** Sheets and dialogs start at the lower edge. Only the keyboard of a field in them makes them rise. */
    covers: (path: Path) => {
      const layer = path.findLast(isLayer)
      return field !== undefined && layer !== undefined && !screen.pathTo(field)?.some(({ tag }) => tag === layer.tag)
    },
    /** iOS scrolls to a multi-line field only if its scroll view has `automaticallyAdjustKeyboardInsets`. */
    hidesText: (path: Path) => {
      const { type, tag } = path.at(-1)!
      const scroller = path.findLast(view => view.type === 'RCTScrollView')
      if (type !== 'RCTMultilineTextInputView' || tag !== field?.tag || !scroller) return false
      return !scroller.props.automaticallyAdjustKeyboardInsets && !scrolled.has(scroller.tag)
    },
  }
}

export type Keyboard = ReturnType<typeof makeKeyboard>
