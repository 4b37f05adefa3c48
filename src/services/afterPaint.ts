/** Limits the wait, because browsers draw nothing while the page is hidden. */
const longestMs = 100

/** Waits until the browser has drawn the current state. Use it before slow work. */
export const afterPaint = (): Promise<void> =>
  new Promise((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve))
    setTimeout(resolve, longestMs)
  })

let answeredAt = -Infinity

/** Lets a tapped button show the press before slow work starts. Several calls after one tap wait only once. */
export async function afterAnswer(): Promise<void> {
  if (performance.now() - answeredAt < longestMs) return
  await afterPaint()
  answeredAt = performance.now()
}
