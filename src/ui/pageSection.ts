/** Scrolls to the part of the page that an address names; some names end in a slash and are linked without it. */
export function scrollToSection(section: unknown): void {
  const wanted = [section].flat()[0]
  if (typeof wanted !== 'string' || !wanted) return
  const name = wanted.replace(/\/$/, '')
  const part = [name, `${name}/`]
    .map((spelling) => document.getElementsByName(spelling)[0] ?? document.getElementById(spelling))
    .find(Boolean)
  part?.scrollIntoView()
}
