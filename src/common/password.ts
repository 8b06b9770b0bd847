/** How strong a password is, as the account screens show it. */
export function passwordStrength(password: string): '弱' | '中' | '强' {
  const hasLetterAndDigit = /[a-z]/i.test(password) && /\d/.test(password)
  if (hasLetterAndDigit && password.length > 9) return '中'
  const hasSymbol = /[~!@.#$%^&*]/.test(password)
  return hasLetterAndDigit && hasSymbol && /^[a-z\d~!@.#$%^&*]{8,}$/i.test(password) ? '强' : '弱'
}
