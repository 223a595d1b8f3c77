/**
 * Types the picture that `draw` turns into SVG markup; `design` has to be a key of `DESIGNS` in
 * `draw.js`.
 */
export interface Picture {
  design: string
  name: string
  mark: string
  shade: string
  text: string
}

export function draw(picture: Picture, text?: string): string
