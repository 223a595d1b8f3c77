/** What the API answers; the body of anything else, a hotel's login page say, has none of these. */
export interface ApiReply {
  code?: number
  msg?: string
  data?: unknown
}

export const readReply = (body: unknown): ApiReply => (typeof body === 'object' && body !== null ? body : {})
