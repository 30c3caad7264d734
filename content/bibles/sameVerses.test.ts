/*
 * Checks the division into verses across the built versions, with the references of the KJV as the
 * measure. The texts are read once, while the tests are being collected. The first test finds
 * which verses a version leaves out, the second finds verses whose words read like the verse
 * beside them, and each has to match its list of expected cases, order included. Without all
 * versions installed, both are skipped.
 */
import { type BookInfo, books } from '@core/bible/books';
import { OMITTED_VERSE } from '@core/bible/text';
import { expect, test } from 'vitest';
import { versesOf } from '../checks/built';
import { hasContent } from '../checks/hasContent';

const newTestament = books.filter(({ testament }) => testament === 'NT');
const VERSIONS: Record<string, readonly BookInfo[]> = {
  KJV: books,
  ASV: books,
  BSB: books,
  YLT: books,
  ANDERSON: newTestament,
  ROTHERHAM: newTestament,
  LO: newTestament,
};

/** The verses that the critical editions of the Greek text leave out. */
const NOT_IN_CRITICAL_TEXT = [
  'Matt 17:21',
  'Matt 18:11',
  'Matt 23:14',
  'Mark 7:16',
  'Mark 9:44',
  'Mark 9:46',
  'Mark 11:26',
  'Mark 15:28',
  'Luke 17:36',
  'Luke 23:17',
  'John 5:4',
  'Acts 8:37',
  'Acts 15:34',
  'Acts 24:7',
  'Acts 28:29',
  'Rom 16:24',
];

const LACKING: Record<string, string[]> = {
  KJV: [],
  YLT: [],
  // It numbers them, and has what other authorities read.
  ASV: NOT_IN_CRITICAL_TEXT,
  BSB: NOT_IN_CRITICAL_TEXT,
  ROTHERHAM: NOT_IN_CRITICAL_TEXT,
  // Griesbach's text lacks these two, and has the others.
  LO: ['Luke 17:36', 'Acts 8:37'],
  ANDERSON: ['Acts 8:37'],
};

const EITHER_ORDER = 'the Greek texts have these verses, or what they say, in either order';

/** Verses that rightly read as the other versions do beside them. */
const READS_LIKE_NEIGHBOUR: Record<string, string> = {
  'KJV Phil 1:16': EITHER_ORDER,
  'KJV Phil 1:17': EITHER_ORDER,
  'YLT Phil 1:17': EITHER_ORDER,
  'ROTHERHAM Matt 21:29': EITHER_ORDER,
};

const isInstalled = Object.keys(VERSIONS).every((id) => hasContent(`/data/bibles/${id}`));
const texts = isInstalled ? readTexts() : new Map<string, Map<string, string>>();
const common = [...(texts.get('KJV')?.keys() ?? [])];

function readTexts() {
  return new Map(
    Object.entries(VERSIONS).map(([id, ofBooks]) => {
      const verses = versesOf(id, ofBooks).map(
        ({ book, chapter, num, text }) => [`${book} ${chapter}:${num}`, text] as const,
      );
      return [id, new Map(verses)];
    }),
  );
}

test.runIf(isInstalled).each(Object.entries(LACKING))(
  '%s lacks the verses that its Greek text lacks, and no other',
  (id, lacking) => {
    const verses = texts.get(id);
    // Books that the version does not have are left out of the count, so a New Testament is not
    // said to lack Genesis.
    const inBooks = new Set([...(verses?.keys() ?? [])].map(bookOf));
    // A verse is lacking when it is not there at all, or when it is there but opens with the mark
    // of an omitted verse.
    const lacks = (ref: string) => verses?.get(ref)?.startsWith(OMITTED_VERSE) ?? true;
    expect(common.filter((ref) => inBooks.has(bookOf(ref)) && lacks(ref))).toEqual(lacking);
  },
);

test.runIf(isInstalled)('each verse has the words that the other versions have there', () => {
  const words = [...texts].map(
    ([id, verses]) =>
      [id, new Map([...verses].map(([ref, text]) => [ref, wordsIn(text)] as const))] as const,
  );
  const misplaced = words.flatMap(([id, verses]) => {
    // The version under test has no say in what is expected of it.
    const others = words.flatMap(([other, verses]) => (other === id ? [] : verses));
    const expected = new Map(common.map((ref) => [ref, commonWords(others, ref)]));
    return common
      .filter((ref, index) =>
        [common[index - 1], common[index + 1]].some((next = '') => {
          const [verse, neighbour, there] = [verses.get(ref), verses.get(next), expected.get(next)];
          // Words expected in both verses cannot tell one from the other, so the rest are weighed,
          // and fewer than three are too few to judge by.
          const own = [...(expected.get(ref) ?? [])].filter((word) => !there?.has(word));
          if (!verse || !neighbour || own.length < 3) return false;
          const share = (words: Set<string>) =>
            own.filter((word) => words.has(word)).length / own.length;
          // With five such words, one in the verse itself (0.2) and four in its neighbour (0.8)
          // mark it as misplaced.
          return share(verse) < 0.3 && share(neighbour) > 0.6;
        }),
      )
      .map((ref) => `${id} ${ref}`);
  });
  expect(misplaced).toEqual(Object.keys(READS_LIKE_NEIGHBOUR));
});

/** What most of the versions have in a verse. */
function commonWords(versions: Map<string, Set<string>>[], ref: string): Set<string> {
  const verses = versions.flatMap((verses) => verses.get(ref) ?? []);
  const counts = new Map<string, number>();
  for (const word of verses.flatMap((words) => [...words]))
    counts.set(word, (counts.get(word) ?? 0) + 1);
  // Versions without the verse are not counted: of six that have it four must share the word, of
  // five three.
  const most = [...counts].filter(([, count]) => count * 2 > verses.length);
  return new Set(most.map(([word]) => word));
}

function bookOf(ref: string): string {
  // Takes "1Cor" from "1Cor 5:3"; the book's part must have no space in it.
  return ref.slice(0, ref.indexOf(' '));
}

/** Without the short words, which stand everywhere, and without their endings. */
function wordsIn(text: string): Set<string> {
  // Cut to five letters, "believed" and "believeth" both become "belie". A text with no word of
  // four letters gives an empty set.
  return new Set(
    text
      .toLowerCase()
      .match(/[a-z]{4,}/g)
      ?.map((word) => word.slice(0, 5)),
  );
}
