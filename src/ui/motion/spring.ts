/** Config for `withSpring`, given by friction and tension as in React Native's `Animated.spring`. */
export const spring = (friction: number, tension = 40) => ({
  mass: 1,
  damping: 25 + (friction - 8) * 3,
  stiffness: 194 + (tension - 30) * 3.62,
})
