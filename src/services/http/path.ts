/** One segment of a request path. Ids may come from a link, so they must not reach out of their place. */
export const segment = (value: string | number): string => {
  const text = encodeURIComponent(String(value))
  // Servers and browsers resolve dots even when they are encoded once.
  return /^\.{1,2}$/.test(text) ? text.replaceAll('.', '%252E') : text
}
