/** Browsers draw nothing while the page is out of sight. */
const longestMs = 100

/** Waits until the browser has shown what has just been drawn: heavy work can follow then. */
export const afterPaint = (): Promise<void> =>
  new Promise((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve))
    setTimeout(resolve, longestMs)
  })
