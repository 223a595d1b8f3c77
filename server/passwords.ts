/*
 * Hashes passwords with scrypt and checks them against the stored `salt.key` text. Both parts are
 * base64url, which has no dot, so splitting at the dot is unambiguous.
 */
import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto'

/**
 * scrypt needs about 128 * N * r bytes, here 32 MiB; `maxmem` allows 64. Stored hashes don't
 * record these costs, so changing N, r or p makes existing ones stop matching.
 */
const COST = { N: 2 ** 15, r: 8, p: 1, maxmem: 2 ** 26 }

const derive = (password: string, salt: Buffer) =>
  new Promise<Buffer>((done, fail) => {
    // Normalizing gives an accented letter the same key whether it was typed as one code point or
    // two.
    scrypt(password.normalize(), salt, 32, COST, (error, key) => (error ? fail(error) : done(key)))
  })

export async function hashPassword(password: string) {
  const salt = randomBytes(16)
  return `${salt.toString('base64url')}.${(await derive(password, salt)).toString('base64url')}`
}

export async function passwordMatches(password: string, hashed: string) {
  const [salt, key] = hashed.split('.').map((part) => Buffer.from(part, 'base64url'))
  return timingSafeEqual(await derive(password, salt), key)
}
