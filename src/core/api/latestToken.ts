const owners = new Map<string, number>()
const latest = new Map<number, string>()

/** Somebody has signed in. */
export function noteToken(userId: number, token: string) {
  owners.set(token, userId)
  latest.set(userId, token)
}

/** That of the same person, who may have signed in again since the call's work began. */
export const latestToken = (token: string): string => latest.get(owners.get(token) ?? 0) ?? token
