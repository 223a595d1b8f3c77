const SIGNATURES: [type: string, offset: number, bytes: string][] = [
  ['png', 0, '\x89PNG'],
  ['jpg', 0, '\xff\xd8\xff'],
  ['gif', 0, 'GIF8'],
  ['webp', 8, 'WEBP'],
  ['avif', 4, 'ftypavif'],
  ['heic', 4, 'ftypheic'],
  ['heic', 4, 'ftypmif1'],
  ['m4a', 4, 'ftypM4A'],
  ['mp4', 4, 'ftyp'],
  ['wav', 8, 'WAVE'],
  ['mp3', 0, 'ID3'],
  ['mp3', 0, '\xff\xfb'],
  ['ogg', 0, 'OggS'],
  ['pdf', 0, '%PDF'],
  ['zip', 0, 'PK\x03\x04'],
  ['json', 0, '{'],
  ['json', 0, '['],
]

const PICTURES = ['png', 'jpg', 'jpeg', 'gif', 'webp', 'avif', 'heic']

/** What a file is, by its first bytes: its name may lie, and nothing served from here may run as a page. */
export function fileType(content: Uint8Array) {
  const start = Buffer.from(content.subarray(0, 16)).toString('latin1')
  return SIGNATURES.find(([, offset, bytes]) => start.startsWith(bytes, offset))?.[0] ?? 'bin'
}

/** Any picture may stand for any other: the app names most of them "png". */
export const isAsAnnounced = (type: string, announced: string) =>
  PICTURES.includes(announced) ? PICTURES.includes(type) : announced !== 'json' || type === 'json'
