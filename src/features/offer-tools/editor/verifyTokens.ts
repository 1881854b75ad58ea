const VERIFICATION_MARK = /<!--\s*BRONTAVI_VERIFY:[^<>]*-->/gi

/** Verification markers in a stored description. Owners never see them, and a save sends them back. */
export const extractVerifyTokens = (description: string): readonly string[] =>
  description.match(VERIFICATION_MARK) ?? []
