/*
 * Checks how text breaks into pieces: four line breaks start a paragraph, two a line, and two
 * spaces part the pieces within a line.
 */
import { expect, it } from 'vitest'
import { readInfoText } from './infoText'

it('reads paragraphs, lines and the address in the middle of a line', () => {
  expect(readInfoText('One\n\nTwo  kitchen.example  now\n\n\n\nThree')).toEqual([
    { text: 'One', startsParagraph: false },
    { text: 'Two', startsParagraph: false },
    { text: 'kitchen.example', address: 'http://kitchen.example', startsParagraph: false },
    { text: 'now', startsParagraph: false },
    { text: 'Three', startsParagraph: true },
  ])
})
