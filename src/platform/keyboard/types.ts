export type Keyboard = {
  isShown: boolean
  /** In points; 0 while it is hidden, and when the system tells no height. */
  height: number
}

/** Follows the on-screen keyboard while the component is shown. */
export type UseKeyboard = () => Keyboard
