import { createHash, randomBytes, timingSafeEqual } from 'node:crypto'

export const newSecret = () => randomBytes(32).toString('base64url')

/** For secrets of our own making: too long to guess, so one round is enough. */
export const hashSecret = (secret: string) => createHash('sha256').update(secret).digest('base64url')

export const secretMatches = (secret: string, hashed: string) =>
  timingSafeEqual(Buffer.from(hashSecret(secret)), Buffer.from(hashed))
