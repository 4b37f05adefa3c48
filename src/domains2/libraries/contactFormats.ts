const emailPattern =
  /^([^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(\[\d{1,3}(\.\d{1,3}){3}\]|([a-zA-Z\d-]+\.)+[a-zA-Z]{2,})$/

export const isEmailAddress = (text: string): boolean => emailPattern.test(text)

/** An optional country prefix, then at least eight digits, in groups of two or more or in one row. */
export const isPhoneNumber = (text: string): boolean => {
  // "00" may open the prefix or the number itself, and the prefix has one to three digits: try each reading.
  const [bracketed] = /^\((?:\+|00)\d{1,3}\)/.exec(text) ?? []
  if (bracketed) return isLocalNumber(text.slice(bracketed.length))
  const sign = text.startsWith('+') ? 1 : text.startsWith('00') ? 2 : 0
  if (sign !== 1 && isLocalNumber(text)) return true
  if (!sign) return false
  return [1, 2, 3].some(
    (length) => /^\d+$/.test(text.slice(sign, sign + length)) && isLocalNumber(text.slice(sign + length)),
  )
}

/** Decided by the lengths of the digit runs: one pattern for it would take exponential time. */
const isLocalNumber = (text: string): boolean => {
  const number = text.replace(/^[\s-]/, '')
  if (!/^\d+(?:[\s-]\d+)*$/.test(number)) return false
  const runs = number.split(/[\s-]/).map((run) => run.length)
  const last = runs.pop() ?? 0
  if (runs.some((length) => length < 2) || last < 2 || last === 3) return false
  const groups = runs.reduce((sum, length) => sum + Math.floor(length / 2), Math.floor((last - 2) / 2))
  return groups >= 3
}
