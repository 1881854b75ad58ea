// The few rules of the map library's style sheet that we need, and the look of our callout.
const RULES = `
.maplibregl-map { position: absolute; inset: 0; overflow: hidden; -webkit-tap-highlight-color: transparent }
.maplibregl-canvas { position: absolute; left: 0; top: 0; outline-offset: -3px; opacity: 0; transition: opacity 0.3s }
.isDrawn .maplibregl-canvas { opacity: 1 }
.maplibregl-interactive { cursor: grab; user-select: none; -webkit-user-select: none }
.maplibregl-interactive:active { cursor: grabbing }
.maplibregl-interactive.isOverMarker { cursor: pointer }
.maplibregl-touch-drag-pan, .maplibregl-touch-drag-pan canvas { touch-action: pinch-zoom }
.maplibregl-touch-zoom-rotate, .maplibregl-touch-zoom-rotate canvas { touch-action: pan-x pan-y }
.maplibregl-touch-drag-pan.maplibregl-touch-zoom-rotate, .maplibregl-touch-drag-pan.maplibregl-touch-zoom-rotate canvas { touch-action: none }
.maplibregl-ctrl-bottom-left { position: absolute; left: 6px; bottom: 4px; font: 10px system-ui, sans-serif; opacity: 0.7 }
.maplibregl-attrib-empty, .maplibregl-ctrl-attrib summary { display: none }
.maplibregl-popup { position: absolute; left: 0; top: 0; pointer-events: none }
.maplibregl-popup-content {
  padding: 6px 11px; border-radius: 14px; background: rgba(17, 21, 26, 0.92); color: #fff;
  font: 700 14px system-ui, sans-serif; box-shadow: 0 3px 10px rgba(0, 0, 0, 0.25);
}
`

/**
 * Belongs to the module rather than to a map, so all maps on a page share one style element.
 */
let areAdded = false

/**
 * Appends the rules to the head of the document at the first call; later calls return at once, so
 * each map can call it without adding duplicates. It needs a `document`, which is why the work
 * happens here and not on import.
 */
export function addMapStyles() {
  if (areAdded) return
  areAdded = true
  // `appendChild` returns the element it has added, so its text can be set in the same statement.
  document.head.appendChild(document.createElement('style')).textContent = RULES
}
