/** The text as pages know it: the editor writes every list as a numbered one, and marks those that have dots. */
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
