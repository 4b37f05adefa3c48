/** For styles of the whole page. Asking what the page holds (`html:has(…)`) would cost time at each change of it. */
export const markPage = (frame: string): void => void (document.documentElement.dataset.frame = frame)
