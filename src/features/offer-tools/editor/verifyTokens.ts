const VERIFICATION_MARK = /<!--\s*BRONTAVI_VERIFY:[^>]*-->/gi
const IMPORT_MARK = /<!--\s*brontavi-otodom:\d+\s*-->/gi

/** Takes the marks out of a stored description: an owner mustn't touch those of the check, which go back at the save. */
export const extractVerifyTokens = (description: string) => ({
  clean: description.replace(VERIFICATION_MARK, '').replace(IMPORT_MARK, '').trim(),
  tokens: description.match(VERIFICATION_MARK) ?? [],
})
