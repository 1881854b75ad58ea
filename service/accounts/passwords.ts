/*
 * Turns passwords into salted scrypt hashes and checks passwords against them. A hash is stored as
 * the salt and the key in hex with a colon between: 16 and 32 bytes give 32 + 1 + 64 = 97
 * characters.
 */
import { randomBytes, scrypt, scryptSync, timingSafeEqual } from 'node:crypto'
import { promisify } from 'node:util'

/**
 * Stored keys have this length. After a change `timingSafeEqual` would throw for them, because it
 * needs two buffers of equal length.
 */
const KEY_BYTES = 32
const derive = promisify<string, Buffer, number, Buffer>(scrypt)

const join = (salt: Buffer, key: Buffer) => `${salt.toString('hex')}:${key.toString('hex')}`

export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16)
  return join(salt, await derive(password, salt, KEY_BYTES))
}

/** For sample data at the start only, because it blocks the event loop. */
export function hashPasswordNow(password: string): string {
  const salt = randomBytes(16)
  return join(salt, scryptSync(password, salt, KEY_BYTES))
}

export async function isPassword(password: string, hash: string): Promise<boolean> {
  const [salt = '', key = ''] = hash.split(':')
  const given = await derive(password, Buffer.from(salt, 'hex'), KEY_BYTES)
  return timingSafeEqual(given, Buffer.from(key, 'hex'))
}
