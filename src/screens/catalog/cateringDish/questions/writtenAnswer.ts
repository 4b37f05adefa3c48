/** As much of a text as there is room for. Letters count as customers see them: a heart is one. */
export const fitText = (text: string, { maxLength, lines }: { maxLength: number; lines: number }): string =>
  [...text.split('\n').slice(0, lines).join('\n')].slice(0, maxLength).join('')
