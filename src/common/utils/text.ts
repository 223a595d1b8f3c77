/** Standard Base64 of the text's UTF-8 bytes; a text that has none comes back as it is. */
export function base64Encode(text: string): string {
  try {
    const bytes = encodeURIComponent(text).replace(/%(..)/g, (_, hex) => String.fromCharCode(Number.parseInt(hex, 16)))
    return btoa(bytes)
  } catch (error) {
    console.warn('Base64编码失败:', error)
    return text
  }
}

/** The text behind Base64 of UTF-8; anything else comes back as it is. */
export function base64Decode(text: string): string {
  try {
    const bytes = Array.from(atob(text), (byte) => `%${byte.charCodeAt(0).toString(16).padStart(2, '0')}`)
    return decodeURIComponent(bytes.join(''))
  } catch (error) {
    console.warn('Base64解码失败:', error)
    return text
  }
}

export const md5 = async (text: string) => (await import('js-md5')).md5(text)
