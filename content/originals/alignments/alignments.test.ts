/*
 * Checks the built links between English words and the Hebrew and Greek words behind them. The
 * verses of the whole Bible are read once, on first use, into a map that the tests share; each
 * entry holds the links, the places in the original, and the words of both sides. Some tests look
 * up single verses, others count over all of them. Where the content is not built these are
 * skipped, and only the last test, which needs no files, still runs.
 */
import type {
  AlignmentCoverage,
  ChapterAlignment,
  HebrewInterlinearWord,
} from '@contract/interlinear';
import { bookCode, books, greekCode } from '@core/bible/books';
import { verseWords } from '@core/bible/words';
import { expect, test } from 'vitest';
import { readBuilt, versesOf } from '../../checks/built';
import { builtGreek, builtHebrew } from '../../checks/builtOriginals';
import { hasContent } from '../../checks/hasContent';
import { wordIndexesOf } from './wordIndexes';

const whenBuilt = test.runIf(hasContent('/data/align/BSB/', '/data/bibles/BSB/'));

/** By English verse. */
function readVerses() {
  const words = new Map<string, { t: string }[]>([...builtHebrew(), ...builtGreek()]);
  return new Map(
    books.flatMap((book) => {
      const code = book.testament === 'NT' ? greekCode(book) : bookCode(book);
      // Made anew for each book, because its keys are bare chapter numbers. It spares reading a
      // chapter file again for every verse.
      const files = new Map<number, ChapterAlignment>();
      return versesOf('BSB', [book]).map(({ at, chapter, num, text }) => {
        const file =
          files.get(chapter) ??
          readBuilt<ChapterAlignment>(`/data/align/BSB/${code}_${chapter}.json`);
        files.set(chapter, file);
        // The file lists places only for verses that stand elsewhere in the original; the others
        // have the same chapter and number. An empty list is kept as it is and means no original
        // words.
        const places = file.s?.[num] ?? [[chapter, num]];
        return [
          at,
          {
            links: file.v[num] ?? [],
            places: places.map((place) => place.join(':')).join(),
            english: verseWords(text),
            original: places.flatMap(
              (place) => words.get(`${book.abbrev} ${place.join(':')}`) ?? [],
            ),
          },
        ] as const;
      });
    }),
  );
}

/**
 * Filled inside a test and not on loading, so a run without built content never looks for the
 * files.
 */
let read: ReturnType<typeof readVerses> | undefined;
function verses() {
  read ??= readVerses();
  return read;
}

/** What stands behind an English word, without vowels and accents. */
function behind(at: string, word: string): string {
  // A link is a pair of lists, English indexes and original indexes. Those whose English side has
  // a word that starts as asked are kept; NFD then splits accents and vowel signs from the
  // letters, and all but letters is dropped, so ἀρχῇ becomes αρχη.
  const { links = [], english = [], original = [] } = verses().get(at) ?? {};
  return links
    .filter(([indexes]) => indexes.some((index) => english[index]?.startsWith(word)))
    .flatMap(([, indexes]) => indexes.map((index) => original[index]?.t ?? ''))
    .map((text) => text.normalize('NFD').replace(/[^\p{L}]/gu, ''))
    .join(' ');
}

whenBuilt('every link names words that the readers have', () => {
  // Guards against passing on a map with few verses, in which no broken link could show.
  expect(verses().size).toBeGreaterThan(31_000);
  // An index past the end of either list finds undefined, which makes the link broken.
  const broken = [...verses()].filter(([, { links, english, original }]) =>
    links.some(
      ([indexes, others]) =>
        !indexes.every((index) => english[index]) || !others.every((index) => original[index]),
    ),
  );
  expect(broken.map(([at]) => at)).toEqual([]);
});

whenBuilt.each([
  ['Gen 1:1', 'heavens', 'השמים'],
  // The first verse of a psalm with a title has no tagged phrases.
  ['Ps 23:1', 'shepherd', 'רעי'],
  ['Ps 110:1', 'Lord', 'לאדני'],
  ['Ps 51:1', 'transgressions', 'פשעי'],
  ['Ruth 3:5', 'everything', 'כל'],
  ['Dan 7:13', 'clouds', 'ענני'],
  // One name, of two words.
  ['Isa 7:14', 'Immanuel', 'עמנו אל'],
  ['Gen 14:18', 'Melchizedek', 'ומלכי צדק'],
  ['John 1:1', 'beginning', 'αρχη'],
  ['Acts 19:41', 'dismissed', 'απελυσεν'],
  ['Matt 5:16', 'let', ''],
  ['Matt 4:4', 'live', 'Ουκ ζησεται'],
  ['2Cor 13:14', 'fellowship', 'κοινωνια'],
])('in %s, %s renders %s', (at, english, original) => {
  // An empty text is expected where no original word is linked, as for "let" in Matt 5:16.
  expect(behind(at, english)).toBe(original);
});

whenBuilt('both words of a Hebrew name lead to it', () => {
  // Collects neighbouring words that make up one name by their tags but are linked to different
  // English words.
  const apart = [...verses()].flatMap(([at, { links, original }]) => {
    // Joins the English indexes of all links that hold this original word, so two words agree only
    // if the lists are the same, such as "3,4" for both.
    const englishOf = (index: number) =>
      links.flatMap(([english, others]) => (others.includes(index) ? english : [])).join();
    return original.flatMap((word, index) => {
      const next = original[index + 1] as HebrewInterlinearWord;
      const { s, m, k } = word as HebrewInterlinearWord;
      const isOneName = next?.s === s && m.endsWith('Np') && /^HNp$/.test(next.m) && !k && !next.k;
      return isOneName && englishOf(index) !== englishOf(index + 1) ? `${at} ${word.t}` : [];
    });
  });
  // A few pairs may stay apart; the limit catches a general failure.
  expect(apart.length).toBeLessThan(100);
});

whenBuilt.each([
  ['Ps 3:1', '3:2'],
  ['Ps 13:6', '13:6'],
  ['Joel 2:28', '3:1'],
  ['Mal 4:1', '3:19'],
  ['Num 26:1', '25:19,26:1'],
  ['1Kgs 4:21', '5:1'],
  ['1Sam 20:42', '20:42,21:1'],
  ['Isa 64:1', '63:19'],
  ['Neh 7:68', ''],
])('%s has the words of the Hebrew %s', (at, places) => {
  // One English verse can take in two Hebrew ones, as Num 26:1 does with 25:19 and 26:1, or none,
  // as Neh 7:68.
  expect(verses().get(at)?.places).toBe(places);
});

whenBuilt('most words are linked in both Testaments', () => {
  const { versions } = readBuilt<AlignmentCoverage>('/data/align/coverage.json');
  expect(Object.keys(versions)).toEqual(['BSB', 'KJV']);
  // The King James Version is counted for the New Testament alone.
  expect(versions.KJV?.OT).toBeUndefined();
  const shares = [versions.BSB?.OT, versions.BSB?.NT, versions.KJV?.NT];
  for (const share of shares) {
    expect(share?.origAlignedPct).toBeGreaterThan(85);
    expect(share?.englishAlignedPct).toBeGreaterThan(90);
  }
});

test('words are found again in a text that differs a little', () => {
  const aligned = ['the', 'old', 'man', 'and', 'the', 'boy'];
  // The text has the words The, man—and, the, boy and 12. So "man" and "and" both lead to 1, "old"
  // is missing and gives null, and neither capitals nor tags get in the way.
  const indexes = wordIndexesOf(aligned, 'The man—and the <i>boy</i>, 12');
  expect(indexes).toEqual([0, null, 1, 1, 2, 3]);
});
