/** Reads a value that a route was opened with and removes it, so that a reload doesn't repeat the action. */
export function takeHandedOver(name: string): unknown {
  const state = (window.history.state ?? {}) as Record<string, unknown>
  if (!(name in state)) return undefined
  const { [name]: value, ...others } = state
  window.history.replaceState(others, '')
  return value
}
