import { type Keyboard } from './keyboard'
import { type Platform } from './nativeSource'
import { type Path, type Screen, type View } from './screen'

/** Props that create a stacking context, so that the view's children stay in it. */
const groups =
  /^(accessible|accessibilityElementsHidden|importantForAccessibility|nativeID|transform|zIndex|on(Click|Touch|Pointer|Responder|StartShould|MoveShould)\w*)$/
/** Props that React Native draws a view for, but without keeping the children in it. */
const marks = /^(testID|focusable|backgroundColor|boxShadow|border\w*Width)$/

const has = ({ props }: View, names: RegExp) => Object.keys(props).some(name => names.test(name) && props[name])

/**
 * Whether the view keeps its children in it. React Native flattens other views: it moves their children to the parent.
 */
const isGroup = (view: View) =>
  view.type !== 'RCTView' ||
  view.props.collapsable === false ||
  view.props.overflow === 'hidden' ||
  (view.props.opacity ?? 1) !== 1 ||
  ['none', 'box-only'].includes(String(view.props.pointerEvents)) ||
  has(view, groups)

const isLeftOut = (view: View) => !isGroup(view) && !has(view, marks)

const fillsParent = ({ props }: View) =>
  props.position === 'absolute' && [props.top, props.right, props.bottom, props.left].every(edge => edge === 0)

const heightOf = ({ props }: View) => Number(props.zIndex ?? 0)

/** Rules of phones that neither browsers nor unit tests know, as far as they can be checked without a layout. */
export function makeRules(platform: Platform, screen: Screen, keyboard: Keyboard, addFault: (fault: string) => void) {
  /** On Android only React Native's own views respect `pointerEvents`; all others take every touch. */
  const pointerEventsOf = ({ type, props }: View) =>
    platform === 'ios' || /^(RCTView|RNSVG)/.test(type) ? props.pointerEvents : 'auto'

  function takesTouches(view: View): boolean {
    const pointerEvents = pointerEventsOf(view)
    if (view.props.display === 'none' || pointerEvents === 'none') return false
    const isOpen = pointerEvents === 'box-none' || view.type === 'RNSFullWindowOverlay'
    if (!isOpen && !isLeftOut(view)) return true
    return view.children.some(child => fillsParent(child) && takesTouches(child))
  }

  /** Returns the topmost view that lies over the path's last view and takes its touches. */
  function findCover(path: Path): View | undefined {
    for (let depth = path.length - 1; depth > 0; depth--) {
      const view = path[depth]!
      const siblings = path[depth - 1]!.children
      const place = siblings.findIndex(({ tag }) => tag === view.tag)
      const cover = siblings.find((other, index) => {
        const isAbove = (heightOf(other) - heightOf(view) || index - place) > 0
        return isAbove && fillsParent(other) && takesTouches(other)
      })
      if (cover) return cover
    }
  }

  /** iOS shows modal pages over the whole app. Only a `FullWindowOverlay` is above them. */
  function isUnderModal(path: Path) {
    let modal: View | undefined
    screen.walk(around => {
      if (around.at(-1)!.type === 'RNSModalScreen') modal = around.at(-1)
    })
    return modal !== undefined && !path.some(({ type, tag }) => type === 'RNSFullWindowOverlay' || tag === modal?.tag)
  }

  const levels = new Map<number, number>()

  /** iOS recycles the native views of what isn't displayed, and gestures stay attached to them. */
  function checkOnIphone(path: Path) {
    const { type, tag, props } = path.at(-1)!
    const isGone = path.some(view => view.props.display === 'none')
    if (isGone && type === 'RNMapsMapView') addFault('iOS removes a map inside of a view with `display: none`')
    if (isGone && [...screen.gestures.values()].includes(tag)) {
      addFault('iOS reuses a view with `display: none` while a gesture is still attached to it')
    }
    if (type === 'RCTScrollView' && props.scrollsToTop !== false) {
      addFault('On iOS, a tap on a button at the upper edge also scrolls a view without `scrollsToTop={false}`')
    }
    if (type !== 'RNMapsMarker') return
    if (props.image) addFault("iOS doesn't load the `image` of a marker, which stays invisible")
    const level = heightOf(path.at(-1)!)
    if (level !== (levels.get(tag) ?? level))
      addFault('iOS removes a marker and adds it again when its `zIndex` changes')
    levels.set(tag, level)
  }

  const places = new Map<number, string>()

  /** Android draws a map anew after it has left the window. */
  function checkOnAndroid(path: Path) {
    const { type, tag } = path.at(-1)!
    if (type !== 'RNMapsMapView') return
    const place = String(path.filter(isGroup).map(view => view.tag))
    if (place !== (places.get(tag) ?? place))
      addFault('A view around the map was added or removed, so Android creates the map anew')
    places.set(tag, place)
  }

  /** A pin has the size of the view in it. */
  function checkPin({ type, children }: View) {
    if (type === 'RNMapsMarker' && children.some(isLeftOut))
      addFault("React Native flattens a marker's view, so the marker has no size")
  }

  const check = platform === 'ios' ? checkOnIphone : checkOnAndroid
  screen.onDrawn(() =>
    screen.walk(path => {
      check(path)
      checkPin(path.at(-1)!)
    }),
  )

  return {
    /** The reason why a user can't see the view. */
    whyUnseen: (path: Path): string | undefined => {
      if (isUnderModal(path)) return 'is covered by a modal page'
      return keyboard.covers(path) || keyboard.hidesText(path) ? 'is covered by the keyboard' : undefined
    },
    /** The reason why touches don't reach the view. */
    whyUntouched: (path: Path) => {
      const cover = findCover(path)
      return cover && `is covered by ${cover.type} ${cover.tag}, which takes all touches`
    },
  }
}
