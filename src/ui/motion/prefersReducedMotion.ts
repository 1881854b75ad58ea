import { useReducedMotion } from 'react-native-reanimated'

/** Whether the system asked for less motion when the app started. Only its name in the package is that of a hook. */
export const prefersReducedMotion: () => boolean = useReducedMotion
