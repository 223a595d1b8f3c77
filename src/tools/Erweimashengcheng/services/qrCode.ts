import { encode, QrCodeDataType } from 'uqr'
import { createCanvas, loadPicture, savePicture } from '@/platform/canvas'
import type { QrSettings } from './settings'

/** The part of the edge that a picture in the middle takes: the code can still be read around it. */
const MIDDLE = 0.24

/** In px: `start` is counted from the top and from the left alike. */
interface Square {
  start: number
  edge: number
  radius: number
}

function clip(context: CanvasRenderingContext2D, { start, edge, radius }: Square) {
  context.beginPath()
  context.roundRect(start, start, edge, edge, radius)
  context.clip()
}

/** Fills the square with the middle of the picture. */
async function drawImage(context: CanvasRenderingContext2D, path: string, square: Square) {
  const { start, edge } = square
  const image = await loadPicture(path)
  const side = Math.min(image.width, image.height)
  clip(context, square)
  context.drawImage(image, (image.width - side) / 2, (image.height - side) / 2, side, side, start, start, edge, edge)
}

async function drawBackground(context: CanvasRenderingContext2D, settings: QrSettings) {
  const { size, bgColor, backgroundImageSrc, backgroundImageAlpha, backgroundImageBorderRadius } = settings
  context.fillStyle = bgColor
  context.fillRect(0, 0, size, size)
  context.globalAlpha = backgroundImageAlpha / 100
  const square = { start: 0, edge: size, radius: backgroundImageBorderRadius }
  if (backgroundImageSrc) await drawImage(context, backgroundImageSrc, square)
}

/** In whole pixels, which keep a small code sharp. Over a picture each module is a dot, and the picture shows between. */
function drawCode(context: CanvasRenderingContext2D, text: string, settings: QrSettings) {
  const { size, Margin, bgColor, foregroundColor, darkBlockColor, separatorColor } = settings
  const code = encode(text, { border: 0, ecc: settings.foregroundImageSrc ? 'H' : 'L', boostEcc: true })
  const module = Math.floor((size - 2 * Margin) / code.size)
  if (module < 1) throw new Error('no room for the code')
  const start = Math.floor((size - module * code.size) / 2)
  const gap = settings.backgroundImageSrc ? Math.floor(module / 4) : 0

  function fill(color: string, x: number, y: number, edge = module, inset = 0) {
    context.fillStyle = color
    context.fillRect(start + x * module + inset, start + y * module + inset, edge - 2 * inset, edge - 2 * inset)
  }

  const [last, frame] = [code.size - 8, 9 * module]
  fill(separatorColor, -1, -1, frame)
  fill(separatorColor, last, -1, frame)
  fill(separatorColor, -1, last, frame)
  for (const [y, row] of code.data.entries()) {
    for (const [x, isDark] of row.entries()) {
      const type = code.types[y][x]
      const color = isDark ? foregroundColor : bgColor
      if (type === QrCodeDataType.Position) fill(isDark ? darkBlockColor : separatorColor, x, y)
      else fill(color, x, y, module, type === QrCodeDataType.Alignment ? 0 : gap)
    }
  }
}

async function drawForeground(context: CanvasRenderingContext2D, settings: QrSettings) {
  const { size, foregroundImageSrc, foregroundImageBackgroundColor, foregroundImagePadding } = settings
  if (!foregroundImageSrc) return
  const edge = (size - 2 * settings.Margin) * MIDDLE
  const start = (size - edge) / 2
  const radius = settings.foregroundImageBorderRadius
  clip(context, { start, edge, radius })
  context.fillStyle = foregroundImageBackgroundColor
  context.fillRect(start, start, edge, edge)
  const padding = Math.min(foregroundImagePadding, edge / 2)
  await drawImage(context, foregroundImageSrc, { start: start + padding, edge: edge - 2 * padding, radius })
}

/** The path of the picture; "" when the text is too long for it or a chosen picture is gone. */
export async function makeQrCode(text: string, settings: QrSettings): Promise<string> {
  try {
    const context = createCanvas(settings.size, settings.size)
    context.save()
    await drawBackground(context, settings)
    context.restore()
    drawCode(context, text, settings)
    await drawForeground(context, settings)
    return await savePicture(context, '二维码.png')
  } catch (error) {
    console.warn('[QR code] cannot be drawn', error)
    return ''
  }
}
