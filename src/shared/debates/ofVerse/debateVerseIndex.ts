import {
  DEBATE_VERSES_FOLDER,
  type DebateVerseCitation,
  type DebateVerseIndex,
  debateVerseFile,
} from '@contract/debates';
import type { ChapterRef } from '@core/bible/chapters';
import { expandVerses, formatVerseKey, parseDebateRef } from '@core/debates/references';
import { groupBy } from '@core/groupBy';
import { contentLoader } from '@/store/contentLoader';
import type { Content } from '@/store/contentStatus';

export const DEBATE_VERSES: Content = {
  path: DEBATE_VERSES_FOLDER,
  name: 'The list of verses in historic debates',
};

/** What the debates make of the verses of a chapter, by verse. */
export type ChapterDebates = Readonly<Record<number, readonly DebateVerseCitation[]>>;

/** The last two books: their files are large. */
const books = contentLoader<DebateVerseIndex>({ keep: 2 });

/** Empty for a book that no debate cites, and when its file cannot be had; the next call tries again. */
export async function loadDebateVerseBook(book: string): Promise<DebateVerseIndex> {
  return (await books.find(debateVerseFile(book))) ?? {};
}

/** Each debate that cites a verse, or a verse of a range, once. */
export async function loadDebatesOn(ref: string): Promise<DebateVerseCitation[]> {
  const place = parseDebateRef(ref);
  if (!place) return [];
  const index = await loadDebateVerseBook(place.book);
  const citations = expandVerses(place).flatMap((verse) => index[formatVerseKey(verse)] ?? []);
  const byDebate = groupBy(citations, ({ debateId }) => debateId);
  return [...byDebate.values()].flatMap(([first]) => first ?? []);
}

/** What is said on "John 3:16-18" stands at its first verse, after what is said on 3:16 alone. */
export function getDebateRefsForChapter(
  index: DebateVerseIndex,
  { book, chapter }: ChapterRef,
): ChapterDebates {
  const start = `${book} ${chapter}:`;
  const verses: Record<number, DebateVerseCitation[]> = {};
  for (const [key, citations] of Object.entries(index)) {
    const verse = key.startsWith(start) ? Number.parseInt(key.slice(start.length), 10) : 0;
    if (verse) verses[verse] = [...(verses[verse] ?? []), ...citations];
  }
  return verses;
}
