import { fileName, readFile, writeFile } from './files/index.ts'

const DEFAULT_TIMEOUT = 60_000

/** No answer came; the message contains "timeout" when it took too long. */
export class TransportError extends Error {
  name = 'TransportError'
}

export interface HttpReply {
  status: number
  /** Names in lower case. */
  headers: Record<string, string>
  /** Parsed when it is JSON, else the text. */
  body: unknown
}

interface SendOptions {
  url: string
  method?: string
  headers?: Record<string, string>
  /** Goes into the query of a GET, else out as JSON. */
  body?: Record<string, unknown>
  timeout?: number
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

function withQuery(url: string, members: Record<string, unknown>) {
  const pairs = Object.entries(members).filter(([, value]) => value !== undefined && value !== null)
  const query = new URLSearchParams(pairs.map(([name, value]) => [name, String(value)]))
    .toString()
    .replaceAll('+', '%20')
  return query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url
}

/** The time counts until the answer has been read, not only until it begins. */
async function fetchWithin<T>(url: string, init: RequestInit, timeout: number, read: (reply: Response) => Promise<T>) {
  const controller = new AbortController()
  const timer = setTimeout(() => controller.abort(), timeout)
  try {
    return await read(await fetch(url, { ...init, signal: controller.signal }))
  } catch (error) {
    throw new TransportError(controller.signal.aborted ? `timeout after ${timeout} ms` : String(error), {
      cause: error,
    })
  } finally {
    clearTimeout(timer)
  }
}

/** Answers whatever the server says, also with a status of failure; rejects when it says nothing. */
export async function send({ url, method = 'GET', headers, body, timeout = DEFAULT_TIMEOUT }: SendOptions) {
  const inQuery = /^(GET|HEAD)$/i.test(method)
  const init = { method: method.toUpperCase(), headers: new Headers(headers), body: undefined as string | undefined }
  if (body && !inQuery) {
    init.body = JSON.stringify(body)
    if (!init.headers.has('Content-Type')) init.headers.set('Content-Type', 'application/json')
  }
  return fetchWithin<HttpReply>(inQuery && body ? withQuery(url, body) : url, init, timeout, async (reply) => ({
    status: reply.status,
    headers: Object.fromEntries(reply.headers),
    body: parse(await reply.text()),
  }))
}

function nameOf(url: string) {
  try {
    return decodeURIComponent(new URL(url).pathname)
  } catch {
    return ''
  }
}

/** Loads a file to a temporary path; the path is "" when the status is not 200 or the file cannot be kept. */
export function download(url: string, { timeout = DEFAULT_TIMEOUT }: { timeout?: number } = {}) {
  return fetchWithin(url, {}, timeout, async (reply) => {
    const path = reply.status === 200 ? await writeFile(await reply.blob(), nameOf(reply.url), { temporary: true }) : ''
    return { status: reply.status, path }
  })
}

interface UploadOptions {
  url: string
  /** Path of one of our files. */
  file: string
  fields?: Record<string, string>
  fileField?: string
  timeout?: number
  /** In percent. */
  onProgress?: (sent: number) => void
}

/** Posts a file as a form; answers and rejects as `send` does. */
export async function uploadForm({ url, file, fields = {}, fileField = 'file', ...options }: UploadOptions) {
  const content = await readFile(file)
  if (!content) throw new TransportError(`no file ${file}`)
  const form = new FormData()
  for (const name in fields) form.append(name, fields[name])
  // Object storages ignore every field behind the file.
  form.append(fileField, content, fileName(file))

  return new Promise<Pick<HttpReply, 'status' | 'body'>>((done, failed) => {
    // `fetch` tells nothing about the progress of what it sends.
    const request = new XMLHttpRequest()
    request.open('POST', url)
    request.timeout = options.timeout ?? DEFAULT_TIMEOUT
    request.upload.onprogress = ({ loaded, total }) => options.onProgress?.(Math.floor((loaded / total) * 100))
    request.onload = () => done({ status: request.status, body: parse(request.responseText) })
    request.ontimeout = () => failed(new TransportError(`timeout after ${request.timeout} ms`))
    request.onerror = () => failed(new TransportError('upload failed'))
    request.send(form)
  })
}
