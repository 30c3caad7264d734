/*
 * Gathers, word by word, the remarks that commentaries make at verses in which the word stands.
 * For each book, `versesIn` gives a lookup from paragraph to verses; what it finds for a passage
 * is handed to `add`, which tests the verses against the Greek or Hebrew corpus. Accepted remarks
 * pile up in one map shared by the calls, and `file` turns it into the output, so it has to come
 * after the last `add`.
 */
import type { CommentatorRemark, CommentatorsFile, WriterPassage } from '@contract/wordStudy';
import { findBook } from '@core/bible/books';
import type { VerseExists } from '@core/bible/verseCounts';
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { ROWS } from '../../library/commentaries/rows';
import { commentsOf, type Verse } from '../../verseIndex/citations';
import type { Corpus } from '../corpus';

const COMMENTARIES = new Set<string>(Object.values(ROWS).map(({ slug }) => slug));
const MOST_REMARKS = 12;

const METHOD =
  'The paragraphs of the library’s commentaries that explain the word where it is printed in its own letters, at the verse on which they comment; only verses in which the word stands.';

/** Collects what commentaries say of a word at a verse in which it stands. */
export function createCommentators(
  { greek, hebrew }: { greek: Corpus; hebrew: Corpus },
  verseExists: VerseExists,
) {
  const words = new Map<string, CommentatorRemark[]>();

  /** The verses on which each paragraph of a commentary comments. */
  function versesIn(xml: string, slug: string): (pn: number) => Verse[] {
    // Any other book gets a lookup that finds nothing, and its text is not parsed.
    if (!COMMENTARIES.has(slug)) return () => [];
    const verses = new Map<number | undefined, Verse[]>();
    for (const section of parseSectionsSync(xml, null, null, { windowed: true })) {
      for (const comment of commentsOf(section, verseExists))
        for (const { pn } of comment.paragraphs) verses.set(pn, comment.verses);
    }
    return (pn) => verses.get(pn) ?? [];
  }

  function add(key: string, { quote, bookId, book, pn, bv }: WriterPassage, verses: Verse[]): void {
    // A key may carry a lemma index behind the Strong's number: "G12_345" is compared with the
    // corpus as "G12".
    const [number] = key.split('_');
    const corpus = key.startsWith('G') ? greek : hebrew;
    // The first verse that holds the word gives the reference. A book name that `findBook` does
    // not know yields no places, so that verse is passed over.
    const verse = verses.find(({ book: name, chapter, verse }) => {
      const found = findBook(name);
      const places = found ? corpus.versesAt({ book: found, chapter, verse }) : [];
      return places.flatMap(corpus.wordsOf).some((word) => corpus.numberOf(word) === number);
    });
    const remarks = words.get(key) ?? [];
    // The first twelve remarks on a word stay, in the order of the calls; later ones are dropped.
    if (!verse || remarks.length >= MOST_REMARKS) return;
    const ref = `${verse.book} ${verse.chapter}:${verse.verse}`;
    words.set(key, [...remarks, { ref, bookId, book, quote, pn, bv }]);
  }

  const file = (): CommentatorsFile => ({
    label: 'Commentaries of the library',
    method: METHOD,
    words: Object.fromEntries([...words].map(([key, remarks]) => [key, { remarks }])),
  });
  return { versesIn, add, file };
}
