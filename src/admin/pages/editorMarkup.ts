/** Converts the editor's markup: it writes all lists as `ol`, and marks those that should be `ul`. */
export function markupOf(written: HTMLElement): string {
  const holder = document.createElement('template')
  holder.innerHTML = written.innerHTML
  const { content } = holder
  for (const tool of content.querySelectorAll('.ql-ui')) tool.remove()
  for (const list of content.querySelectorAll('ol')) {
    let part: HTMLElement | undefined
    for (const item of list.querySelectorAll('li')) {
      const kind = item.dataset.list === 'bullet' ? 'ul' : 'ol'
      if (part?.localName !== kind) {
        part = document.createElement(kind)
        list.before(part)
      }
      delete item.dataset.list
      part.append(item)
    }
    list.remove()
  }
  return holder.innerHTML
}
