import type { VerseDebate } from '@contract/verseStudy';
import { findBook } from '@core/bible/books';
import { ownValue } from '@core/ownValue';
import { type CrossRef, loadCrossRefs } from '@/scripture/crossRefs';
import { refLabel } from '@/scripture/verseRef';
import { loadDebateGraph } from '@/shared/debates/debateGraph';
import { booksForVerse, type VerseBookCitations } from '@/shared/library/libraryVerseIndex';
import { corpusIndex, type StrongsWord } from '@/shared/search/corpusIndex/corpusIndex';
import { verseDebates, verseTopics } from '@/shared/search/corpusIndex/verseFiles';
import type { Verse } from './verseTab';

export interface StudiedWord extends StrongsWord {
  /** In how many debates its meaning was fought over. */
  debateCount: number;
}

/** What the content says of one verse. */
export interface VerseStudyData {
  words: StudiedWord[];
  topic?: string;
  debate?: VerseDebate;
  crossRefs: readonly CrossRef[];
  /** The library's books that cite it. */
  books: VerseBookCitations[];
  /** How many debates call on a commentary, by its id with "_" for "-". */
  debatesByBook: Record<string, string[]>;
}

/** Never fails: what cannot be had is left empty. */
export async function loadVerseStudy(verse: Verse): Promise<VerseStudyData> {
  const reference = refLabel(verse);
  const lang = findBook(verse.book)?.testament === 'OT' ? 'hebrew' : 'greek';
  const [words, topics, debates, graph, crossRefs, books] = await Promise.all([
    corpusIndex.wordsOfVerse(reference, lang),
    verseTopics.load().catch(() => null),
    verseDebates.load().catch(() => null),
    loadDebateGraph(),
    loadCrossRefs(),
    booksForVerse(reference).catch(() => []),
  ]);
  const { debatesByStrongs = {}, debatesByBook = {} } = graph ?? {};
  return {
    words: words.map((word) => {
      return { ...word, debateCount: ownValue(debatesByStrongs, word.strongs)?.length ?? 0 };
    }),
    topic: ownValue(topics, reference)?.topic,
    debate: ownValue(debates, reference),
    crossRefs: crossRefs[verse.book.toLowerCase()]?.[verse.chapter]?.[verse.verse] ?? [],
    books,
    debatesByBook,
  };
}
