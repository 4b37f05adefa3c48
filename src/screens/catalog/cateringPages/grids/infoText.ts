export interface TextPiece {
  text: string
  /** The piece leads here. */
  address?: string
  startsParagraph: boolean
}

const paragraphEnd = '\n\n\n\n'
const lineEnd = '\n\n'
const pieceEnd = '  '

/** Reads the text of an information block; the second piece of a line is a web address. */
export const readInfoText = (text: string): TextPiece[] =>
  text.split(paragraphEnd).flatMap((paragraph, paragraphIndex) =>
    paragraph.split(lineEnd).flatMap((line, lineIndex) =>
      line.split(pieceEnd).map((piece, index) => ({
        text: piece,
        address: index === 1 ? `http://${piece.trim()}` : undefined,
        startsParagraph: paragraphIndex > 0 && lineIndex === 0 && index === 0,
      })),
    ),
  )
