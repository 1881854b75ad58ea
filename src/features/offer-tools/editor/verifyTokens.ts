const VERIFICATION_MARK = /<!--\s*BRONTAVI_VERIFY:[^<>]*-->/gi

/** The marks of the check in a stored description: its owner never sees them, and they go back at the save. */
export const extractVerifyTokens = (description: string): readonly string[] =>
  description.match(VERIFICATION_MARK) ?? []
