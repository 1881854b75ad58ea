/** For `withSpring`: a spring given, as animators do, by its friction and tension. */
export const spring = (friction: number, tension = 40) => ({
  mass: 1,
  damping: 25 + (friction - 8) * 3,
  stiffness: 194 + (tension - 30) * 3.62,
})
