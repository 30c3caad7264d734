/** What an answer is written from: the verses that the question names, and passages of the library. */
import type { AssistantSource } from '@contract/assistantService';
import { parseQueryReferences } from '@core/search/queryReferences';
import type { Bible } from '../content/followBible';
import type { FoundPassage } from '../search/judgePassages';
import type { PassageRow } from '../search/passages';
import type { LibrarySearch } from '../search/searchLibrary';

/** An answer may rest on a whole chapter, but quotes only a few verses. */
export const [VERSES_READ, VERSES_QUOTED] = [30, 3];

/** The verses that a question names; none while the Bible is not built. */
export function versesOf(
  question: string,
  { readVerse }: Bible,
  most: number,
): Omit<AssistantSource, 'n'>[] {
  const named = parseQueryReferences(question).flatMap(({ bookName, chapter, verses }) => {
    const isWhole = verses.length === 0 && most > VERSES_QUOTED;
    const wanted = isWhole ? Array.from({ length: most }, (_, at) => at + 1) : verses;
    return wanted.map((verse) => ({ bookName, chapter, verse }));
  });
  const found = named.flatMap(({ bookName, chapter, verse }) => {
    const ref = `${bookName} ${chapter}:${verse}`;
    const text = readVerse(bookName, chapter, verse);
    return text ? [{ kind: 'verse' as const, ref, title: ref, text }] : [];
  });
  return found.slice(0, most);
}

const QUOTATION_MARK = /["“”]/;

/** In all books, or in those of the Restoration writers. */
export function searchPassages(
  library: LibrarySearch,
  query: string,
  isWhole: boolean,
  limit: number,
): FoundPassage[] {
  const isWanted = isWhole ? undefined : ({ isRestoration }: PassageRow) => isRestoration === 1;
  const found = library.search({ query, limit, isWanted });
  if (found.length > 0 || !QUOTATION_MARK.test(query)) return found;
  // "What do “hesed” and “agape” mean?": no passage may have both.
  return library.search({ query: query.split(QUOTATION_MARK).join(' '), limit, isWanted });
}

/** "[2] Ann Ames, Sermons, 1850: On Mercy" */
export function sourceLine(source: AssistantSource): string {
  const { n, author, title, year } = source;
  return `[${n}] ${[author, title, year].filter(Boolean).join(', ')}${pieceOf(source)}`;
}

/** In a collection, a writer without his piece can't be found. */
export function pieceOf({ sectionTitle }: AssistantSource): string {
  return sectionTitle ? `: ${sectionTitle}` : '';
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

export function numbered(sources: Omit<AssistantSource, 'n'>[]): AssistantSource[] {
  return sources.map((source, i) => ({ n: i + 1, ...source }));
}
