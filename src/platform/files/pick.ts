import { writeFile } from './store.ts'

interface PickOptions {
  /** As in a file field: "image/*", ".json,text/plain". */
  accept?: string
  multiple?: boolean
  /** Takes a new picture instead of offering what is there. */
  camera?: boolean
}

const choose = ({ accept = '', multiple = false, camera = false }: PickOptions) =>
  new Promise<File[]>((chosen) => {
    const input = document.createElement('input')
    Object.assign(input, { type: 'file', accept, multiple, hidden: true })
    if (camera) input.capture = 'environment'
    const finish = () => {
      input.remove()
      chosen([...(input.files ?? [])])
    }
    input.onchange = finish
    input.oncancel = finish
    // Safari forgets a field that stands nowhere in the page.
    document.body.append(input)
    input.click()
  })

/** Temporary paths of what the user chose; none when he cancels. */
export async function pickFiles(options: PickOptions = {}): Promise<string[]> {
  // Without a tap shortly before, the browser opens nothing and never answers.
  if (navigator.userActivation?.isActive === false) return []
  const files = await choose(options)
  const paths = await Promise.all(files.map((file) => writeFile(file, file.name, { temporary: true })))
  return paths.filter(Boolean)
}
