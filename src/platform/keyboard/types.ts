export type Keyboard = {
  isShown: boolean
  /** Height of the keyboard from the lower edge of the screen, in points; 0 if it is hidden or unknown. */
  height: number
}

/** Follows the on-screen keyboard while the component is shown. */
export type UseKeyboard = () => Keyboard
