/** Marks the `html` element for styles. A selector such as `html:has(…)` would be checked at every change of the page. */
export const markPage = (frame: string): void => void (document.documentElement.dataset.frame = frame)
