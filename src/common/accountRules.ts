import { showTip } from './tip'

function refuse(reason: string): false {
  showTip(reason)
  return false
}

/** For a new account; tells the user what is wrong with it. */
export function validateAccount(account: string): boolean {
  if (!account) return refuse('账号不能为空')
  if (!/^[a-z\d]+$/i.test(account)) return refuse('账号只能是数字或字母')
  return (account.length >= 6 && account.length <= 20) || refuse('账号长度请控制在6~20位')
}

export function validatePassword(password: string): boolean {
  if (!password) return refuse('密码不能为空')
  return (password.length >= 6 && password.length <= 20) || refuse('密码长度请控制在6~20位')
}
