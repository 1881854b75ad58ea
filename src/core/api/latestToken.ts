const owners = new Map<string, number>()
const latest = new Map<number, string>()

/** Records the token of a new sign-in. */
export function recordToken(userId: number, token: string) {
  owners.set(token, userId)
  latest.set(userId, token)
}

/** Returns the newest token of the same user, who may have signed in again since `token` was read. */
export const latestToken = (token: string): string => latest.get(owners.get(token) ?? 0) ?? token
