// The back office sends messages as soon as the page has loaded. They are kept here until the application has started.

type Listener = (message: MessageEvent) => void

const missed: MessageEvent[] = []
const keep: Listener = (message) => void missed.push(message)
window.addEventListener('message', keep)

/** Takes every message to this page from now on, and those that came before. */
export function takeMessages(listener: Listener): void {
  window.removeEventListener('message', keep)
  window.addEventListener('message', listener)
  missed.splice(0).forEach(listener)
}
