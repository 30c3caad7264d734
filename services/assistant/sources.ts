/** What an answer is written from: the verses that the question names, and passages of the library. */
import { join } from 'node:path';
import type { AssistantSource } from '@contract/assistantService';
import { bookCode, findBook } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import { plainVerseText } from '@core/bible/verseMarkup';
import { parseQueryReferences } from '@core/search/queryReferences';
import { followJson } from '../content/followedFiles';
import type { FoundPassage } from '../search/searchLibrary';

const MOST_VERSES = 3;

/** Reads the verses of a question in the King James Version; none while it is not built. */
export function followVerses(contentFolder: string) {
  const books = new Map<string, () => ChapterMap | undefined>();

  function chaptersOf(name: string): ChapterMap | undefined {
    const book = findBook(name);
    if (!book) return undefined;
    const file = join(contentFolder, '/data/bibles/KJV', `${bookCode(book)}.json`);
    const read = books.get(file) ?? followJson<ChapterMap>(file);
    books.set(file, read);
    return read();
  }

  return function versesOf(question: string): Omit<AssistantSource, 'n'>[] {
    const named = parseQueryReferences(question).flatMap(({ bookName, chapter, verses }) =>
      verses.map((verse) => ({ bookName, chapter, verse })),
    );
    return named.slice(0, MOST_VERSES).flatMap(({ bookName, chapter, verse }) => {
      const found = chaptersOf(bookName)?.[chapter]?.verses.find(({ num }) => num === verse);
      const ref = `${bookName} ${chapter}:${verse}`;
      const text = plainVerseText(found?.text);
      return text ? { kind: 'verse' as const, ref, title: ref, text } : [];
    });
  };
}

/** "[2] Ann Ames, On Mercy, 1850" */
export function sourceLine({ n, author, title, year }: AssistantSource): string {
  return `[${n}] ${[author, title, year].filter(Boolean).join(', ')}`;
}

export function toSource(passage: FoundPassage): Omit<AssistantSource, 'n'> {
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
