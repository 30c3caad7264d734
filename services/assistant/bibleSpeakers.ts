/** Whether somebody speaks in a place of the Bible. The content has a table of who does. */
import { findBook } from '@core/bible/books';
import type { Citation } from '@core/bible/references/scriptureRef';
import { LAST_VERSE } from '@core/search/passages';
import { FUZZY_STOP_WORDS } from '@core/text/fuzzy/tokens';
import type { Bible } from '../content/followBible';
import { isNamed, type Name } from './speakers';

/** Without a verse it is a whole chapter. */
export type Place = Pick<Citation, 'book' | 'chapter'> & Partial<Citation>;

/** Their words are those of the whole Bible. */
const OF_BOOK = new Set(
  'bible version scripture scriptures gospel testament greek hebrew proverb proverbs psalm psalms'.split(
    ' ',
  ),
);
/** So are theirs, where no name stands with them. */
const TITLES = new Set('psalmist apostle prophet evangelist preacher baptist king'.split(' '));
const PEOPLES = new Set('israel israelites judah jerusalem jews'.split(' '));
/** As the Bible names God where he speaks. */
const GOD = 'god lord jehovah yahweh father spirit word voice angel'.split(' ');
const JESUS = 'jesus christ saviour savior master'.split(' ');
const OTHER_NAMES = [
  JESUS,
  ...[
    'paul saul',
    'peter simon cephas',
    'abraham abram',
    'sarah sarai',
    'jacob israel',
    'mary mother',
    'satan devil tempter serpent',
    'solomon teacher',
    'judas iscariot',
    'thomas didymus',
    'ahasuerus xerxes',
    'joram jehoram',
    'joash jehoash',
  ].map((names) => names.split(' ')),
];

/** Beside those whose name a book has. */
const WRITERS: Record<string, RegExp> = {
  moses: /Genesis|Exodus|Leviticus|Numbers|Deuteronomy/,
  david: /Psalms/,
  solomon: /Proverbs|Ecclesiastes|Song of Solomon/,
  jeremiah: /Lamentations/,
  luke: /Acts/,
  john: /Revelation/,
  paul: /Romans|Corinthians|Galatians|Ephesians|Philippians|Colossians|Thessalonians|Timothy|Titus|Philemon|Hebrews/,
};
const isWriterOf = (name: string, book: string) => WRITERS[name]?.test(book) || isNamed(name, book);

/** By the places of the books. */
const [ROMANS, JUDE] = [45, 65];
function isLetter(book: string): boolean {
  const { id = 0 } = findBook(book) ?? {};
  return id >= ROMANS && id <= JUDE;
}

/** The Bible itself, or a book that isn't called after a man. */
export const isOfBook = (name: Name) => OF_BOOK.has(name.at(-1) ?? '');
export const isOfScripture = (name: Name) => isOfBook(name) || GOD.includes(name.at(-1) ?? '');

function allNamesOf(name: string): string[] {
  if (GOD.includes(name)) return [...GOD, ...JESUS];
  return [name, ...OTHER_NAMES.filter((names) => names.includes(name)).flat()];
}

/** So many verses away a speech may name whom it is said to. */
const NEAR = 2;

/** `isWritten`: "Moses writes" need not mean that he said it. */
export function createBibleSpeakers(bible: Bible) {
  const isNamedIn = (
    names: string[],
    book: string,
    chapter: number,
    first = 1,
    last = LAST_VERSE,
  ) =>
    bible
      .readVersions(book, chapter, first, last)
      .some((text) => names.some((each) => isNamed(each, text)));

  /** Whether a verse, one close to it or, without a verse, the chapter names him. */
  function tellsOf(name: Name, { book, chapter, verse }: Place): boolean {
    const at = Number(verse);
    const [first, last] = at ? [Math.max(at - NEAR, 1), at + NEAR] : [1, LAST_VERSE];
    return isNamedIn(allNamesOf(name.at(-1) ?? ''), book, Number(chapter), first, last);
  }

  const speakersOf = ({ book, chapter, verse, commaVerse, rangeEnd }: Place) =>
    bible.speakersIn(
      book,
      Number(chapter),
      Number(verse ?? 1),
      Number(rangeEnd ?? commaVerse ?? verse ?? LAST_VERSE),
    );

  /** "Jesus taught them “as one having authority”": whether the book tells of him there, and nobody speaks. */
  const isToldOf = (name: Name, place: Place): boolean =>
    tellsOf(name, place) && speakersOf(place).every((speaker) => !speaker);

  /** Whether what is said there may be said to him. A people hears what its leaders are told. */
  function mayHear(name: Name, { book, chapter, verse, commaVerse, rangeEnd }: Place): boolean {
    const last = Number(rangeEnd ?? commaVerse ?? verse ?? LAST_VERSE);
    const hearers = bible
      .hearersIn(book, Number(chapter), Number(verse ?? 1), last)
      .map((hearer) => hearer.toLowerCase());
    return (
      hearers.length === 0 ||
      PEOPLES.has(name.at(-1) ?? '') ||
      allNamesOf(name.at(-1) ?? '').some((each) => hearers.includes(each))
    );
  }

  function speaksIn(name: Name, place: Place, isWritten = false): boolean {
    const parts = name.filter((part) => !FUZZY_STOP_WORDS.has(part) && !TITLES.has(part));
    if (isOfBook(name) || parts.length === 0) return true;

    const { book } = place;
    const chapter = Number(place.chapter);
    const found = speakersOf(place);
    // David's lament is quoted from a book, which the table has for its speaker.
    const speakers = found.every((it) => it === 'Scripture') ? found.map(() => '') : found;
    const lower = speakers.map((speaker) => speaker.toLowerCase());
    const isSaidBy = (names: string[]) => names.some((each) => lower.includes(each));
    const isOpen = speakers.length === 0 || speakers.includes('');
    const isInLetter = isLetter(book);
    const isNameless = speakers.some((speaker) => !/^\p{Lu}/u.test(speaker));
    // A letter quotes whom it names, and elsewhere the version has no speech where another has one.
    const mayBeAnybody = isNameless || isInLetter === speakers.length > 0;

    return parts.some((part) => {
      const names = allNamesOf(part);
      if (isSaidBy(names)) return true;
      // A prophet speaks for God, and God through him.
      if (GOD.includes(part)) return lower.every((it) => !it || isWriterOf(it, book));
      // All that Mark says stands in his book, for he speaks nowhere himself.
      const mayTell = isWritten || isInLetter || isOpen || isSaidBy(GOD) || !bible.isSpeaker(part);
      if (isWriterOf(part, book) && mayTell) return true;
      // Where Jesus speaks is known, but for what letters quote.
      return (
        mayBeAnybody && (isInLetter || !JESUS.includes(part)) && isNamedIn(names, book, chapter)
      );
    });
  }

  return { speaksIn, mayHear, tellsOf, isToldOf };
}
