/*
 * Keeps users and sessions in two files of the data folder and decides whom a token stands for.
 * Signing in stores a session under a random id and hands out an access and a refresh token, both
 * beginning with that id. Later calls split the token at the dot, find the session by its id and
 * compare the secret with the stored hash. Renewal keeps the id but replaces both hashes, which
 * ends the old pair.
 */
import type { DataFolder } from './data.ts'
import { hashPassword, passwordMatches } from './passwords.ts'
import { hashSecret, newSecret, secretMatches } from './secrets.ts'

export interface User {
  id: number
  account: string
  name: string
  logo: string
  email: string
  wx: string
  guest: boolean
  points: number
  createdAt: number
  /**
   * For registered users this is what `hashPassword` gave, never the typed text.
   */
  password: string
}

interface Session {
  userId: number
  access: string
  accessUntil: number
  refresh: string
  refreshUntil: number
}

export interface Tokens {
  access_token: string
  refresh_token: string
}

/**
 * Two hours and sixty days. Each renewal starts both afresh, so a session lasts as long as its
 * user returns within sixty days.
 */
const ACCESS_TIME = 2 * 60 * 60_000
const REFRESH_TIME = 60 * 24 * 60 * 60_000

/** Ids are never given twice, so nobody inherits the records of a deleted account. */
interface Users {
  lastId: number
  list: User[]
}

/**
 * Capitals don't count when names are compared, but the account keeps the spelling it was
 * registered with.
 */
const sameAccount = (account: string) => (user: User) => user.account.toLowerCase() === account.toLowerCase()

/** Who may sign in, and who is signed in. A token is the session's id and a secret of which only the hash is kept. */
export function openAccounts(data: DataFolder) {
  const users = data.file<Users>('users', { lastId: 10_000, list: [] })
  const sessions = data.file<Record<string, Session>>('sessions', {})

  // Makes the stored half and the handed-out half together, since the plain secrets can't be had
  // again from the hashes.
  const renewed = (id: string, userId: number): [Session, Tokens] => {
    const [access, refresh, now] = [newSecret(), newSecret(), Date.now()]
    return [
      {
        userId,
        access: hashSecret(access),
        accessUntil: now + ACCESS_TIME,
        refresh: hashSecret(refresh),
        refreshUntil: now + REFRESH_TIME,
      },
      { access_token: `${id}.${access}`, refresh_token: `${id}.${refresh}` },
    ]
  }

  const addUser = (details: Pick<User, 'account' | 'name' | 'password'> & Partial<User>) =>
    users.change((all) => {
      // Checked before `lastId` rises, so a refused name uses up no id. The first user gets 10001.
      if (all.list.some(sameAccount(details.account))) return null
      all.lastId++
      // `details` comes last, so that a guest's `guest` and `wx` replace the defaults.
      const user: User = {
        id: all.lastId,
        logo: '',
        email: '',
        wx: '',
        guest: false,
        points: 0,
        createdAt: Date.now(),
        ...details,
      }
      all.list.push(user)
      return user
    })

  return {
    /** Null when the account's name is taken. */
    register: async (account: string, password: string) =>
      addUser({ account, name: account, password: await hashPassword(password) }),

    async addGuest() {
      const account = `guest_${newSecret().slice(0, 10)}`
      const guest = await addUser({ account, name: '微信体验用户', wx: account, guest: true, password: '' })
      if (!guest) throw new Error(`guest account ${account} exists`)
      return guest
    },

    async withPassword(account: string, password: string) {
      const user = (await users.read()).list.find(sameAccount(account))
      // Without a stored password the answer is null before any hash is checked.
      return user?.password && (await passwordMatches(password, user.password)) ? user : null
    },

    signIn: (user: User) =>
      sessions.change((all) => {
        // Sessions that can't be renewed any more are swept out at each sign-in, so the file
        // doesn't keep them for good.
        for (const id in all) if (all[id].refreshUntil < Date.now()) delete all[id]
        const id = newSecret().slice(0, 16)
        const [session, tokens] = renewed(id, user.id)
        all[id] = session
        return tokens
      }),

    /** Each refresh token buys one new pair; null for any other. */
    renew: (token: string) =>
      sessions.change((all) => {
        const [id, secret = ''] = token.split('.')
        // The id comes from the caller: `hasOwn` keeps inherited names such as `constructor` from
        // passing for a session.
        const session = Object.hasOwn(all, id) ? all[id] : null
        if (!session || session.refreshUntil < Date.now() || !secretMatches(secret, session.refresh)) return null
        const [next, tokens] = renewed(id, session.userId)
        all[id] = next
        return tokens
      }),

    async userOf(token: string) {
      const [id, secret = ''] = token.split('.')
      const all = await sessions.read()
      const session = Object.hasOwn(all, id) ? all[id] : null
      // An expired access token leaves the session in place, as its refresh token may still renew
      // it.
      if (!session || session.accessUntil < Date.now() || !secretMatches(secret, session.access)) return null
      return (await users.read()).list.find((user) => user.id === session.userId) ?? null
    },

    /** Ends both tokens; an access token that has expired meanwhile serves too. */
    signOut: (token: string) =>
      sessions.change((all) => {
        const [id, secret = ''] = token.split('.')
        if (Object.hasOwn(all, id) && secretMatches(secret, all[id].access)) delete all[id]
      }),

    addPoint: (id: number) =>
      users.change((all) => {
        const user = all.list.find((one) => one.id === id)
        // An unknown id changes nothing and raises no error.
        if (user) user.points++
      }),
  }
}

export type Accounts = ReturnType<typeof openAccounts>
