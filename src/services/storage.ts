// Browsers may refuse storage altogether; the application then runs without its memory.

export const readStored = (key: string, storage: () => Storage = () => localStorage): string | null => {
  try {
    return storage().getItem(key)
  } catch {
    return null
  }
}

export const writeStored = (key: string, value: string): void => {
  try {
    localStorage.setItem(key, value)
  } catch {
    // Nothing is remembered then.
  }
}

export const removeStored = (key: string): void => {
  try {
    localStorage.removeItem(key)
  } catch {
    // Nothing was stored.
  }
}
