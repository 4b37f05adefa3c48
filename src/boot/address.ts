/** The value of a query parameter in any text that holds an address; empty when absent or unreadable. */
export function parameter(address: string, name: string): string {
  const value = new RegExp(`[?&]${name}=([^&#]*)`).exec(address)?.[1] ?? ''
  return decoded(value.replace(/\+/g, ' '))
}

export function decoded(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return ''
  }
}
