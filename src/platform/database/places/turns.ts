import type { Place } from './place.ts'

const NAME = 'daziv-database'
const ASK_AGAIN = 50

/** One window at a time: whoever needs the place asks for it, and the one that has it lets go between two calls. */
export function inTurns(place: Place): Place {
  const windows = new BroadcastChannel(NAME)
  let end: (() => void) | undefined

  function begin() {
    if (!navigator.locks) throw new Error('浏览器只为 https 网页保存数据')
    return new Promise<void>((begun, refused) => {
      const turn = () =>
        new Promise<void>((ended) => {
          end = ended
          begun()
        })
      navigator.locks.request(NAME, turn).catch(refused)
    })
  }

  function finish() {
    end?.()
    end = undefined
  }

  return {
    ...place,
    async enter(asked) {
      windows.onmessage = () => end && asked()
      const ask = () => windows.postMessage('')
      const asking = setInterval(ask, ASK_AGAIN)
      ask()
      await begin().finally(() => clearInterval(asking))
      try {
        await place.enter(asked)
      } catch (error) {
        finish()
        throw error
      }
    },
    leave() {
      place.leave()
      finish()
    },
  }
}
