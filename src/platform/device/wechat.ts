import { phoneShell } from './shell.ts'

/** A browser has no WeChat to ask: a server without one signs in a guest for this, any other refuses it. */
const SAMPLE_CODE = 'sample'

/** A one-time code with which the server asks WeChat who the user is; "" when he or WeChat refuses. */
export async function wechatCode(): Promise<string> {
  const shell = phoneShell()
  return shell ? shell.wechatCode().catch(() => '') : SAMPLE_CODE
}
