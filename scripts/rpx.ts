/*
 * Turns rpx lengths into multiples of the CSS variable `--rpx`: in style declarations through
 * PostCSS, and in the template block of `.vue` files through Vite.
 */
import type { Plugin as PostcssPlugin } from 'postcss'
import type { Plugin } from 'vite'

/**
 * `12.50rpx` becomes `calc(var(--rpx) * 12.5)`. The lookbehind spares names such as `a1rpx`.
 */
const toCalc = (text: string) =>
  text.replace(/(?<![\w#.-])([+-]?(?:\d+\.?\d*|\.\d+))rpx\b/gi, (_, size) =>
    Number(size) ? `calc(var(--rpx) * ${Number(size)})` : '0px',
  )

/**
 * The capturing group puts quoted strings and `url(…)` at odd indexes, where they stay untouched.
 */
const convertValue = (value: string) =>
  value
    .split(/("[^"]*"|'[^']*'|url\([^)]*\))/)
    .map((part, index) => (index % 2 ? part : toCalc(part)))
    .join('')

/** Sizes in styles: 750rpx span the screen's width. */
export const rpxStyles: PostcssPlugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    const value = convertValue(declaration.value)
    if (value !== declaration.value) declaration.value = value
  },
}

/** The same sizes in the templates of components (`style="width: 96rpx"`). */
export const rpxTemplates: Plugin = {
  name: 'rpx',
  enforce: 'pre',
  transform: (code, id) =>
    id.endsWith('.vue') && /\drpx/.test(code)
      ? { code: code.replace(/<template[\s\S]*<\/template>/, toCalc), map: null }
      : undefined,
}
