export type Keyboard = {
  isShown: boolean
  /** How far up from the lower edge of the screen it reaches, in points; 0 while it is hidden or the system doesn't tell. */
  height: number
}

/** Follows the on-screen keyboard while the component is shown. */
export type UseKeyboard = () => Keyboard
