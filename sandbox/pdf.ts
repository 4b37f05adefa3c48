/** A line of a page; its size is that of ordinary text unless it says otherwise. */
export type PdfLine = string | readonly [text: string, size: number]

/** A page of real text, on which a long line goes on below. */
export function pdfOf(lines: readonly PdfLine[]): ArrayBuffer {
  const content = lines
    .flatMap((line) => {
      const [text, size] = typeof line === 'string' ? ([line, 13] as const) : line
      const wrapped = text.match(new RegExp(`.{1,${Math.floor(880 / size)}}(\\s|$)`, 'g')) ?? ['']
      const move = `/F1 ${size} Tf ${Math.round(size * 1.55)} TL`
      return [move, ...wrapped.map((part) => `T* (${part.trim().replace(/[\\()]/g, '\\$&')}) Tj`)]
    })
    .join(' ')
  const stream = `BT 72 780 Td ${content} ET`
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Resources<</Font<</F1 5 0 R>>>>/Contents 4 0 R>>',
    `<</Length ${stream.length}>>stream\n${stream}\nendstream`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica/Encoding/WinAnsiEncoding>>',
  ]
  let file = '%PDF-1.4\n'
  const offsets = objects.map((object, index) => {
    const offset = file.length
    file += `${index + 1} 0 obj${object}endobj\n`
    return String(offset).padStart(10, '0')
  })
  const table = `xref\n0 6\n0000000000 65535 f \n${offsets.map((offset) => `${offset} 00000 n \n`).join('')}`
  file += `${table}trailer<</Size 6/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF`
  return new Uint8Array(Buffer.from(file, 'latin1')).buffer
}
