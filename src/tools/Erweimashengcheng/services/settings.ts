/*
 * Defines the values a QR code is drawn with and the form fields that ask for them. The small
 * builders accept only keys of QrSettings, so a misspelt key does not compile.
 */
import type { FormFieldConfig } from '@/components/daziv-json-forms/types'

/** The form's values by key. Lengths are in px of the picture. */
export interface QrSettings {
  size: number
  /**
   * Kept free on both sides: size 300 and margin 10 leave 280 px, so a code of 29 modules gets 9
   * px for each. The rounding rest widens the border.
   */
  Margin: number
  bgColor: string
  foregroundColor: string
  darkBlockColor: string
  /**
   * Empty means no picture. With one, most modules shrink to dots so that it shows between them.
   */
  backgroundImageSrc: string
  /** In per cent. */
  backgroundImageAlpha: number
  backgroundImageBorderRadius: number
  /**
   * A picture here covers the middle of the code, so drawing then asks for error correction level
   * H instead of L.
   */
  foregroundImageSrc: string
  foregroundImageBackgroundColor: string
  foregroundImagePadding: number
  foregroundImageBorderRadius: number
  /**
   * Colours the light modules of the three corner patterns and the one-module ring around them.
   */
  separatorColor: string
}

type Key = keyof QrSettings

const number = (key: Key, name: string, value: number, min: number, max: number): FormFieldConfig => ({
  key,
  name,
  type: 'numberbox',
  value,
  isSave: true,
  extra: { min, max },
})

const color = (key: Key, name: string, value: string): FormFieldConfig => ({
  key,
  name,
  type: 'color',
  value,
  isSave: true,
})

/**
 * Unlike numbers and colours, pictures are not marked `isSave`.
 */
const image = (key: Key, name: string): FormFieldConfig => ({ key, name, type: 'image', value: '' })

export const settingFields = (): FormFieldConfig[] => [
  number('size', '尺寸', 300, 200, 1200),
  number('Margin', '边距', 10, 0, 100),
  color('bgColor', '背景颜色', '#ffffff'),
  color('foregroundColor', '前景色', '#000000'),
  color('darkBlockColor', '暗块颜色', '#000000'),
  image('backgroundImageSrc', '背景图片'),
  number('backgroundImageAlpha', '背景图透明度', 100, 0, 100),
  number('backgroundImageBorderRadius', '背景图圆角', 0, 0, 100),
  image('foregroundImageSrc', '前景图片'),
  color('foregroundImageBackgroundColor', '前景图背景色', '#ffffff'),
  number('foregroundImagePadding', '前景图边距', 0, 0, 20),
  number('foregroundImageBorderRadius', '前景图圆角', 0, 0, 20),
  color('separatorColor', '分割图案颜色', '#ffffff'),
]
