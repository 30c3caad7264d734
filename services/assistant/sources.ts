/** What an answer is written from: the verses that the question names, and passages of the library. */
import type { AssistantSource } from '@contract/assistantService';
import { parseQueryReferences } from '@core/search/queryReferences';
import type { Bible } from '../content/followBible';
import type { PassageRow } from '../search/passages';

const MOST_VERSES = 3;

/** The verses that a question names; none while the Bible is not built. */
export function versesOf(question: string, { readVerse }: Bible): Omit<AssistantSource, 'n'>[] {
  const named = parseQueryReferences(question).flatMap(({ bookName, chapter, verses }) =>
    verses.map((verse) => ({ bookName, chapter, verse })),
  );
  return named.slice(0, MOST_VERSES).flatMap(({ bookName, chapter, verse }) => {
    const ref = `${bookName} ${chapter}:${verse}`;
    const text = readVerse(bookName, chapter, verse);
    return text ? { kind: 'verse' as const, ref, title: ref, text } : [];
  });
}

/** "[2] Ann Ames, On Mercy, 1850" */
export function sourceLine({ n, author, title, year, sectionTitle }: AssistantSource): string {
  return `[${n}] ${[author, title, year].filter(Boolean).join(', ')}${signedPiece(sectionTitle)}`;
}

/** ": On Mercy (John Gray)", where a piece has a writer of its own; the book may name only its editor. */
export function signedPiece(sectionTitle = ''): string {
  return sectionTitle.endsWith(')') ? `: ${sectionTitle}` : '';
}

export function toSource(passage: PassageRow): Omit<AssistantSource, 'n'> {
  const { bookId, title, author, year, sectionTitle, sectionIdx, pn, page, text } = passage;
  return {
    kind: 'passage',
    title,
    author,
    ...(year && { year }),
    ...(page && { page: String(page) }),
    ...(sectionTitle && { sectionTitle }),
    sectionIdx,
    pn,
    bookId: String(bookId),
    text,
  };
}
