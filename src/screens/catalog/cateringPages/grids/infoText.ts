export interface TextPiece {
  text: string
  /** If set, the piece is a link to this address. */
  address?: string
  startsParagraph: boolean
}

const paragraphEnd = '\n\n\n\n'
const lineEnd = '\n\n'
const pieceEnd = '  '

/** Splits the text of an information block. The second piece of a line is a web address. */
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
