import type { VerseDebate } from '@contract/verseStudy';
import { bookCode, findBook } from '@core/bible/books';
import { ownValue } from '@core/ownValue';
import { preloadBuiltInBook } from '@/data/bibleFiles';
import { type CrossRef, crossRefsOf } from '@/scripture/crossRefs';
import { loadPopupVerseText, type PopupVerseText } from '@/scripture/popup/verseText';
import { getPreferredVersion } from '@/scripture/preferences';
import { isRemoteVersion } from '@/scripture/remoteBooks';
import { refLabel } from '@/scripture/verseRef';
import { loadDebateGraph } from '@/shared/debates/debateGraph';
import { booksForVerse, type VerseBookCitations } from '@/shared/library/libraryVerseIndex';
import { verseDebates, verseTopics } from '@/shared/search/corpusIndex/verseFiles';
import { failedTo } from '@/utils/errorReports';
import type { Verse } from './verseTab';
import { loadVerseWords, type VerseWords } from './verseWords';

/** What the content says of one verse. */
export interface VerseStudyData {
  text: PopupVerseText;
  words: VerseWords;
  topic?: string;
  debate?: VerseDebate;
  crossRefs: readonly CrossRef[];
  /** The library's books that cite it. */
  books: VerseBookCitations[];
  /** The debates that call on a commentary, as `DebateGraph` has them. */
  debatesByBook: Record<string, string[]>;
}

type Loads = { [Part in keyof VerseStudyData]: Promise<VerseStudyData[Part]> };

/** Each part by itself, to be shown as soon as it is there. What cannot be had is empty. */
export function loadVerseStudy({ book, chapter, verse }: Verse): Loads {
  const reference = refLabel({ book, chapter, verse });
  const recordIn = <Verses>(file: { load(): Promise<Record<string, Verses>> }) =>
    file
      .load()
      .then((verses) => ownValue(verses, reference), failedTo('load what there is on the verse'));
  return {
    books: booksForVerse(reference).catch(failedTo('find the books that cite the verse', [])),
    crossRefs: crossRefsOf(book, chapter, verse),
    text: loadText({ book, chapter, verse }),
    words: loadVerseWords({ book, chapter, verse }),
    topic: recordIn(verseTopics).then((record) => record?.topic),
    debate: recordIn(verseDebates),
    debatesByBook: loadDebateGraph().then((graph) => graph?.debatesByBook ?? {}),
  };
}

/** In the version that the user reads, or in the KJV where that lacks the verse. */
async function loadText(verse: Verse): Promise<PopupVerseText> {
  const version = getPreferredVersion();
  const book = findBook(verse.book);
  // At its first use it would be read at once, and hold up the page.
  if (book && !isRemoteVersion(version)) await preloadBuiltInBook(version, bookCode(book));
  const text = await loadPopupVerseText(verse, version);
  return text.error ? loadPopupVerseText(verse) : text;
}
