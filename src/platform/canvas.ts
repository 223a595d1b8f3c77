import { fileUrl, writeFile } from './files/index.ts'

/** An empty canvas, never seen itself. */
export function createCanvas(width: number, height: number): CanvasRenderingContext2D {
  const context = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')
  if (!context) throw new Error(`no canvas of ${width} × ${height}`)
  return context
}

/** A picture of ours or of the web, ready to be drawn. Rejects when there is none. */
export async function loadPicture(path: string): Promise<HTMLImageElement> {
  const picture = new Image()
  picture.src = await fileUrl(path)
  await picture.decode()
  return picture
}

/** What was drawn, as a temporary picture with this name; "" when it can't be kept. */
export async function savePicture({ canvas }: CanvasRenderingContext2D, name: string): Promise<string> {
  const file = await new Promise<Blob | null>((done) => canvas.toBlob(done))
  return file ? writeFile(file, name, { temporary: true }) : ''
}
