import type { LegalParagraph, LegalSection } from '../legalDocument'

/** Clauses are numbered. Lists, and paragraphs that explain the clause before, aren't. */
type Clause = string | readonly string[] | { explains: string }

export interface Chapter {
  title: string
  clauses: readonly Clause[]
}

const gap = '\u00a0'.repeat(4)

/** "1    General", and below it "1.1    These terms …". */
export const numbered = (chapters: readonly Chapter[], before = 0): LegalSection[] =>
  chapters.map(({ title, clauses }, index) => {
    const section = before + index + 1
    let point = 0
    const body = clauses.map((clause): LegalParagraph => {
      if (typeof clause !== 'string') return 'explains' in clause ? clause.explains : clause
      point += 1
      return `${section}.${point}${gap}${clause}`
    })
    return { title: `${section}${gap}${title}`, body }
  })
