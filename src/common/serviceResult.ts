/** What the services of local records answer; a message may be shown as it is. */
export type ServiceResult<T = object> = ({ success: true } & T) | { success: false; message: string }

export const refuse = (message: string) => ({ success: false, message }) as const
