/** Browsers draw nothing while the page is out of sight. */
const longestMs = 100

/** Waits until the browser has shown what has just been drawn: heavy work can follow then. */
export const afterPaint = (): Promise<void> =>
  new Promise((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve))
    setTimeout(resolve, longestMs)
  })

let answeredAt = -Infinity

/** Lets the tapped button give way before the work that the tap asks for; several steps of that work wait only once. */
export async function afterAnswer(): Promise<void> {
  if (performance.now() - answeredAt < longestMs) return
  await afterPaint()
  answeredAt = performance.now()
}
