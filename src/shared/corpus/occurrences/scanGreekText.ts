import type { InterlinearWord } from '@contract/interlinear';
import { listAt } from '@core/morphology/corpus/numberLists';
import { GREEK_NT_BOOKS, loadGreekChapter } from '@/scripture/originalChapters';
import { idleTime } from '@/utils/slices';
import { loadedMorphCorpus } from '../loadMorphCorpus';

export interface GreekSearch {
  /** Whether a match begins with the word at this place of its verse. */
  isMatch(words: InterlinearWord[], at: number): boolean;
  /** The number of words in a match: one unless given. */
  length?: number;
  /** The whole New Testament unless given. */
  book?: string;
  /** Every match has this lemma; chapters that are known to lack it are not read. */
  lemma?: string;
}

export interface Occurrence {
  book: string;
  chapter: number;
  verse: number;
  /** The matched words. */
  words: InterlinearWord[];
  /** "John 3:16" */
  reference: string;
}

export interface ScanResult {
  /** In the order of the text. */
  occurrences: Occurrence[];
  /** Chapters that could not be read. */
  unread: number;
  /** None could: that nothing was found then says nothing. */
  isUnreadable: boolean;
}

const REQUESTS_AT_ONCE = 6;

/** Reads chapter after chapter of the Greek New Testament, until it is stopped. */
export async function scanGreekText(
  search: GreekSearch,
  isStopped: () => boolean,
): Promise<ScanResult> {
  const chapters = chaptersToRead(search);
  const found: Occurrence[][] = chapters.map(() => []);
  let unread = 0;
  let next = 0;

  async function readChapters() {
    while (next < chapters.length && !isStopped()) {
      const at = next++;
      const { book, chapter } = chapters[at] ?? { book: '', chapter: 0 };
      const verses = await loadGreekChapter(book, chapter);
      if (!Array.isArray(verses)) unread += 1;
      else
        found[at] = verses.flatMap(({ v, words }) => findInVerse(search, words, book, chapter, v));
    }
  }
  await Promise.all(Array.from({ length: REQUESTS_AT_ONCE }, readChapters));
  const isUnreadable = unread > 0 && unread === chapters.length;
  return { occurrences: found.flat(), unread, isUnreadable };
}

function chaptersToRead({ book, lemma }: GreekSearch) {
  const chapters = listChapters(book);
  const corpus = loadedMorphCorpus('greek-nt');
  const index = corpus?.lemmas.indexOf(lemma ?? '') ?? -1;
  if (!corpus || index < 0) return chapters;
  const places = new Set<string>();
  for (const word of listAt(corpus.byLemma, index)) {
    const [ofBook = -1, chapter] = corpus.verses[corpus.verseOf[word] ?? -1] ?? [];
    places.add(`${corpus.books[ofBook]?.name} ${chapter}`);
  }
  return chapters.filter((place) => places.has(`${place.book} ${place.chapter}`));
}

function listChapters(ofBook?: string) {
  return GREEK_NT_BOOKS.filter(({ name }) => !ofBook || name === ofBook).flatMap(
    ({ name, chapters }) =>
      Array.from({ length: chapters }, (_, index) => ({ book: name, chapter: index + 1 })),
  );
}

/** Reads the text while the page is idle, so that the first search need not wait for 260 files. */
export async function readAhead(isStopped: () => boolean): Promise<void> {
  for (const { book, chapter } of listChapters()) {
    await idleTime();
    if (isStopped() || !(await loadGreekChapter(book, chapter))) return;
  }
}

function findInVerse(
  { isMatch, length = 1 }: GreekSearch,
  words: InterlinearWord[],
  book: string,
  chapter: number,
  verse: number,
): Occurrence[] {
  const found: Occurrence[] = [];
  for (let at = 0; at + length <= words.length; at++) {
    if (!isMatch(words, at)) continue;
    const reference = `${book} ${chapter}:${verse}`;
    found.push({ book, chapter, verse, words: words.slice(at, at + length), reference });
  }
  return found;
}
