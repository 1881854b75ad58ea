/*
 * Builds the opening and closing styles of layers, which components swap when their layer's open
 * state changes. Both directions take `LAYER_MOTION_MS`, the same time the store waits before it
 * removes a closed layer.
 */
import { type ViewStyle } from 'react-native'
import { type CSSAnimationProperties, cubicBezier } from 'react-native-reanimated'

import { enterAnimation, type Look } from '../motion/enterAnimation'

type Motion = CSSAnimationProperties<ViewStyle>

/** Duration of a layer's opening and closing animation. */
export const LAYER_MOTION_MS = 300

const come = (from: Look, to: Look) => enterAnimation(LAYER_MOTION_MS, from, to, cubicBezier(0.2, 0.9, 0.25, 1))

/**
 * `forwards` holds the last frame. A layer whose page is hidden stays mounted after the animation
 * and would otherwise jump back into view.
 */
const go = (animationName: Motion['animationName']): Motion => ({
  animationName,
  animationDuration: LAYER_MOTION_MS,
  animationTimingFunction: 'ease-in',
  animationFillMode: 'forwards',
})

export const fadeIn = come({ opacity: 0 }, { opacity: 1 })
export const fadeOut = go({ from: { opacity: 1 }, to: { opacity: 0 } })

/**
 * The percentage refers to the view's own height, so a panel of any height starts just below its
 * place.
 */
export const slideIn = come({ transform: [{ translateY: '100%' }] }, { transform: [{ translateY: '0%' }] })
export const slideOut = go({
  from: { transform: [{ translateY: '0%' }] },
  to: { transform: [{ translateY: '100%' }] },
})

/** For dialogs and cards. */
export const popIn = come({ opacity: 0, transform: [{ scale: 1.08 }] }, { opacity: 1, transform: [{ scale: 1 }] })
