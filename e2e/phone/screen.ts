import { makeNative, type NativeStubs } from './nativeStubs'

type Props = Record<string, unknown>

export type View = {
  tag: number
  type: string
  props: Props
  children: View[]
  /** The renderer's handle for dispatching events to this view. */
  handle: object
}

/** A view with its ancestors: the root first, the view itself last. */
export type Path = readonly View[]

type HandleEvent = (handle: object, type: string, event: unknown) => void
type HandleCommand = (view: View, command: string) => void
type OnMeasure = (...frame: number[]) => void

export const size = { width: 412, height: 915 }
const frame = [0, 0, size.width, size.height]
const CONTAINED_BY = 16

const doNothing = () => {}

/** Not displayed, or hidden from screen readers on either system. */
const isHidden = ({ props }: View) =>
  props.display === 'none' ||
  props.accessibilityElementsHidden === true ||
  props.importantForAccessibility === 'no-hide-descendants'

/** Keeps the views that React Native's renderer draws, and dispatches events to them. */
export function createScreen({ toApp }: NativeStubs) {
  let shown: View[] = []
  let lastChange = 0
  let handleEvent: HandleEvent = doNothing
  const laidOut = new Set<number>()
  const drawListeners = new Set<() => void>()
  const commandListeners = new Set<HandleCommand>()

  const copy = (view: View, changed: Partial<View>) => makeNative({ ...view, children: [...view.children], ...changed })

  /** Visits all views. Skips the children of a view for which `visit` returns false. */
  function walk(visit: (path: Path) => unknown, views = shown, path: View[] = []) {
    for (const view of views) {
      path.push(view)
      if (visit(path) !== false) walk(visit, view.children, path)
      path.pop()
    }
  }

  function collect(isWanted: (view: View) => boolean = () => true) {
    const views: View[] = []
    walk(path => isWanted(path.at(-1)!) && views.push(path.at(-1)!) > 0)
    return views
  }

  function pathTo({ tag }: View): Path | undefined {
    let found: Path | undefined
    walk(path => {
      if (path.at(-1)!.tag === tag) found = [...path]
      return !found
    })
    return found
  }

  const fire = (view: View, type: string, event: object = {}) =>
    handleEvent(view.handle, type, toApp({ ...event, target: view.tag }))

  /** Sends layout events to new views, and a ready event to new maps. */
  function layOut() {
    for (const view of collect().filter(({ tag }) => !laidOut.has(tag))) {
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
      drawListeners.forEach(tell => tell())
    },
    registerEventHandler: (handler: HandleEvent) => void (handleEvent = handler),
    getRelativeLayoutMetrics: () => frame,
    measure: (_view: View, onMeasure: OnMeasure) => onMeasure(...frame, 0, 0),
    measureInWindow: (_view: View, onMeasure: OnMeasure) => onMeasure(...frame),
    measureLayout: (_view: View, _parent: View, _onFail: unknown, onMeasure: OnMeasure) => onMeasure(...frame),
    dispatchCommand: (view: View, command: string) => commandListeners.forEach(tell => tell(view, command)),
    setNativeProps: doNothing,
    setIsJSResponder: doNothing,
    sendAccessibilityEvent: doNothing,
    configureNextLayoutAnimation: doNothing,
  }

  const dom = {
    compareDocumentPosition: (view: View, other: View) =>
      pathTo(other)?.some(({ tag }) => tag === view.tag) ? CONTAINED_BY : 0,
    getBoundingClientRect: () => frame,
    getScrollPosition: () => [0, 0],
  }

  return {
    renderer,
    dom,
    fire,
    /** Tags of the views by the id of their gesture. */
    gestures: new Map<number, number>(),
    walk,
    visible: () => collect(view => !isHidden(view)),
    pathTo,
    onDrawn: (listener: () => void) => void drawListeners.add(listener),
    nextDrawing: () =>
      new Promise<void>(resolve => {
        const tell = () => {
          drawListeners.delete(tell)
          resolve()
        }
        drawListeners.add(tell)
      }),
    onCommand: (listener: HandleCommand) => void commandListeners.add(listener),
    /** Sends layout events to all views again, as when the keyboard takes a part of the screen. */
    layOutAgain: () => {
      laidOut.clear()
      setTimeout(layOut, 20)
    },
    isStill: () => Date.now() - lastChange > 200,
  }
}

export type Screen = ReturnType<typeof createScreen>
