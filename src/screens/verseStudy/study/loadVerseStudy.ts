import type { VerseDebate } from '@contract/verseStudy';
import { findBook } from '@core/bible/books';
import { ownValue } from '@core/ownValue';
import { type CrossRef, crossRefsOf } from '@/scripture/crossRefs';
import { refLabel } from '@/scripture/verseRef';
import { loadDebateGraph } from '@/shared/debates/debateGraph';
import { booksForVerse, type VerseBookCitations } from '@/shared/library/libraryVerseIndex';
import { corpusIndex, type StrongsWord } from '@/shared/search/corpusIndex/corpusIndex';
import { verseDebates, verseTopics } from '@/shared/search/corpusIndex/verseFiles';
import { failedTo } from '@/utils/errorReports';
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

type Loads = { [Part in keyof VerseStudyData]: Promise<VerseStudyData[Part]> };

/** Each part by itself, to be shown as soon as it is there. What cannot be had is empty. */
export function loadVerseStudy({ book, chapter, verse }: Verse): Loads {
  const reference = refLabel({ book, chapter, verse });
  const lang = findBook(book)?.testament === 'OT' ? 'hebrew' : 'greek';
  const recordIn = <Verses>(file: { load(): Promise<Record<string, Verses>> }) =>
    file
      .load()
      .then((verses) => ownValue(verses, reference), failedTo('load what there is on the verse'));
  return {
    books: booksForVerse(reference).catch(failedTo('find the books that cite the verse', [])),
    crossRefs: crossRefsOf(book, chapter, verse),
    words: loadWords(reference, lang),
    topic: recordIn(verseTopics).then((record) => record?.topic),
    debate: recordIn(verseDebates),
    debatesByBook: loadDebateGraph().then((graph) => graph?.debatesByBook ?? {}),
  };
}

async function loadWords(reference: string, lang: StrongsWord['lang']): Promise<StudiedWord[]> {
  const [words, graph] = await Promise.all([
    corpusIndex.wordsOfVerse(reference, lang),
    loadDebateGraph(),
  ]);
  return words.map((word) => {
    return { ...word, debateCount: ownValue(graph?.debatesByStrongs, word.strongs)?.length ?? 0 };
  });
}
