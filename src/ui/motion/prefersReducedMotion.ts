import { useReducedMotion } from 'react-native-reanimated'

/** Whether reduced motion was on when the app started. Despite its name, Reanimated's function isn't a hook. */
export const prefersReducedMotion: () => boolean = useReducedMotion
