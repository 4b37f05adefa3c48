/** The basket keeps a shop's address on lines of their own. */
export const addressText = (address: string | undefined): string =>
  (address ?? '')
    .split(/[,\n]/)
    .map((line) => line.trim())
    .filter(Boolean)
    .join(', ')
    .replace(/(\d{4}), /, '$1 ')
