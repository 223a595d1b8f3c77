/*
 * Opens the database once, as the worker starts, and answers the page's calls from it. Each
 * message waits for that same opening, so early ones are held back, and after a failed opening
 * none is answered.
 */
import { type Call, Desk } from './desk.ts'
import { createPrivateFiles, hasPrivateFiles } from './places/privateFiles.ts'
import { inTurns } from './places/turns.ts'
import { createWholeFiles } from './places/wholeFiles.ts'
import { loadSqlite } from './sqlite.ts'

export type Message = { id: number; call: Call } | { hidden: boolean }

async function openDesk() {
  const sqlite = await loadSqlite()
  const create = (await hasPrivateFiles()) ? createPrivateFiles : createWholeFiles
  return new Desk(sqlite, inTurns(create(sqlite)))
}

const opening = openDesk()
// The page hears of it, and starts another worker for its next call.
opening.catch(reportError)

addEventListener('message', ({ data }: MessageEvent<Message>) =>
  opening.then(
    async (desk) => {
      // Calls may overlap while an answer is awaited, hence the id; a change of visibility gets no
      // answer.
      if ('hidden' in data) desk.setHidden(data.hidden)
      else postMessage({ id: data.id, result: await desk.answer(data.call) })
    },
    () => {},
  ),
)
