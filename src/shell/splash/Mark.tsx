/*
 * Draws the logo as vectors in a square of the given size. The view box maps 788 units of the
 * drawing to that size, so at 394 each unit is half a pixel wide and the round window, with a
 * radius of 25 units, is 25 pixels across.
 */
import Svg, { Circle, Defs, LinearGradient, Path, Stop } from 'react-native-svg'

/**
 * Holds three closed shapes. It needs the `evenodd` rule, under which the two inner ones become
 * holes whatever direction they are drawn in.
 */
const WALLS =
  'M292 432 L500 236 Q524 214 548 236 L690 370 Q742 420 722 480 Q712 508 686 524' +
  'Q770 562 770 656 Q770 800 622 800 H332 Q292 800 292 760 Z' +
  'M412 470 V500 H566 Q600 500 600 470 Q600 452 586 438 L524 380 L418 452 Q412 457 412 470 Z' +
  'M412 614 V690 H600 Q646 690 646 652 Q646 614 600 614 Z'

/** The logo from `assets/drawings/mark.svg`. As an image file, it might load too late for the animation. */
export const Mark = ({ size }: { size: number }) => (
  <Svg width={size} height={size} viewBox="125 113 788 788">
    <Defs>
      <LinearGradient id="splash-wall" x1="0" y1="0" x2="1" y2="1">
        <Stop offset="0" stopColor="#6ee7b7" />
        <Stop offset="0.45" stopColor="#10b981" />
        <Stop offset="1" stopColor="#047857" />
      </LinearGradient>
      <LinearGradient id="splash-window" x1="0" y1="0" x2="0" y2="1">
        <Stop offset="0" stopColor="#fff3c4" />
        <Stop offset="1" stopColor="#d4af37" />
      </LinearGradient>
    </Defs>
    <Path d={WALLS} fill="url(#splash-wall)" fillRule="evenodd" />
    <Circle cx="506" cy="456" r="25" fill="url(#splash-window)" />
  </Svg>
)
