import { type UseKeyboard } from './types'

export type * from './types'

const hidden = { isShown: false, height: 0 }

export const useKeyboard: UseKeyboard = () => hidden
