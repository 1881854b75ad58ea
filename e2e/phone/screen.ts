import { makeNative, type StandIns } from './standIn'

type Props = Record<string, unknown>

export type View = {
  tag: number
  type: string
  props: Props
  children: View[]
  /** What the renderer knows the view by when something happens to it. */
  handle: object
}

type HandleEvent = (handle: object, type: string, event: unknown) => void
type OnMeasure = (...frame: number[]) => void

export const size = { width: 412, height: 915 }
const frame = [0, 0, size.width, size.height]

const doNothing = () => {}

/** Out of sight, or taken away from screen readers in the way of either system. */
const isHidden = ({ props }: View) =>
  props.display === 'none' ||
  props.accessibilityElementsHidden === true ||
  props.importantForAccessibility === 'no-hide-descendants'

/** Keeps what React Native's renderer draws, and lets things happen to it. */
export function createScreen({ toApp }: StandIns) {
  let shown: View[] = []
  let lastChange = 0
  let handleEvent: HandleEvent = doNothing
  const laidOut = new Set<number>()

  const copy = (view: View, changed: Partial<View>) => makeNative({ ...view, children: [...view.children], ...changed })

  const collect = (views: View[], isWanted: (view: View) => boolean): View[] =>
    views.filter(isWanted).flatMap(view => [view, ...collect(view.children, isWanted)])

  const fire = (view: View, type: string, event: object = {}) =>
    handleEvent(view.handle, type, toApp({ ...event, target: view.tag }))

  /** Every view tells once how large it is, and a map that it is ready. */
  function layOut() {
    for (const view of collect(shown, () => true).filter(({ tag }) => !laidOut.has(tag))) {
      laidOut.add(view.tag)
      const { onLayout, height = 800 } = view.props
      if (onLayout) fire(view, 'topLayout', { layout: { x: 0, y: 0, width: size.width, height } })
      if (view.type === 'RNMapsMapView') fire(view, 'topMapReady')
    }
  }

  const renderer = {
    createNode: (tag: number, type: string, _root: number, props: Props | null, handle: object) =>
      makeNative<View>({ tag, type, props: props ?? {}, children: [], handle }),
    cloneNode: (view: View) => copy(view, {}),
    cloneNodeWithNewChildren: (view: View) => copy(view, { children: [] }),
    cloneNodeWithNewProps: (view: View, props: Props) => copy(view, { props: { ...view.props, ...props } }),
    cloneNodeWithNewChildrenAndProps: (view: View, props: Props) =>
      copy(view, { children: [], props: { ...view.props, ...props } }),
    appendChild: (parent: View, child: View) => void parent.children.push(child),
    createChildSet: () => [],
    appendChildToSet: (set: View[], child: View) => void set.push(child),
    completeRoot: (_root: number, views: View[]) => {
      shown = views
      lastChange = Date.now()
      setTimeout(layOut, 20)
    },
    registerEventHandler: (handler: HandleEvent) => void (handleEvent = handler),
    getBoundingClientRect: () => frame,
    getRelativeLayoutMetrics: () => frame,
    measure: (_view: View, onMeasure: OnMeasure) => onMeasure(...frame, 0, 0),
    measureInWindow: (_view: View, onMeasure: OnMeasure) => onMeasure(...frame),
    measureLayout: (_view: View, _parent: View, _onFail: unknown, onMeasure: OnMeasure) => onMeasure(...frame),
    compareDocumentPosition: () => 0,
    dispatchCommand: doNothing,
    setNativeProps: doNothing,
    setIsJSResponder: doNothing,
    sendAccessibilityEvent: doNothing,
    configureNextLayoutAnimation: doNothing,
  }

  return {
    renderer,
    fire,
    visible: () => collect(shown, view => !isHidden(view)),
    isStill: () => Date.now() - lastChange > 200,
  }
}
