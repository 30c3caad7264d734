/** The men whom an answer may name as speakers, and where in the Bible each of them speaks. */
import { books, findBook } from '@core/bible/books';
import type { Citation } from '@core/bible/references/scriptureRef';
import { LAST_VERSE } from '@core/search/passages';
import { FUZZY_STOP_WORDS } from '@core/text/fuzzy/tokens';
import { plainWords } from '@core/text/plainWords';
import type { PrintedTexts } from './lookUp';
import { isNamed, type Name } from './speakers';

/** Without a verse it is a whole chapter. */
export type Place = Pick<Citation, 'book' | 'chapter'> & Partial<Citation>;

/** "As Bonhoeffer said" */
const CONJUNCTIONS = new Set(['and', 'as', 'but', 'so', 'then', 'when', 'yet']);
/** Their words are those of the whole Bible. */
const OF_BOOK = new Set('bible scripture scriptures gospel testament greek hebrew'.split(' '));
/** As the Bible names God where he speaks. */
const GOD = 'god lord jehovah yahweh father spirit word voice angel'.split(' ');
/** So are theirs, where no name stands with them. */
const TITLES = new Set('psalmist apostle prophet evangelist preacher baptist king'.split(' '));
const OTHER_NAMES = [
  'paul saul',
  'peter simon cephas',
  'abraham abram',
  'sarah sarai',
  'jacob israel',
  'jesus christ saviour savior master',
  'mary mother',
  'satan devil tempter serpent',
  'solomon teacher',
].map((names) => names.split(' '));

const PAUL =
  'Romans|Corinthians|Galatians|Ephesians|Philippians|Colossians|Thessalonians|Timothy|Titus|Philemon|Hebrews';
const WRITERS: Record<string, RegExp> = {
  moses: /Genesis|Exodus|Leviticus|Numbers|Deuteronomy/,
  david: /Psalms/,
  solomon: /Proverbs|Ecclesiastes|Song of Solomon/,
  jeremiah: /Lamentations/,
  luke: /Acts/,
  john: /Revelation/,
  paul: new RegExp(PAUL),
};
/** By the places of the books. */
const isLetter = (book: string) => {
  const { id = 0 } = findBook(book) ?? {};
  return id >= 45 && id <= 65;
};

export function createKnownNames({ bible, library, readPeople }: PrintedTexts) {
  const isInBible = (name: string) => bible.booksWith(name, 'KJV').length > 0;
  const people = [...readPeople(), ...library.authors()]
    .map((name) => plainWords(name).trim().split(' '))
    // The apostle Paul has written no book of the library.
    .filter((name) => name.length > 1 || !isInBible(name[0] ?? ''));
  const surnames = new Set(people.map((name) => name.at(-1)));
  const firstNames = new Set(people.map((name) => name[0] ?? ''));

  /** "Ryle", "George Müller" or "A. W. Tozer" */
  function isWriter(found: Name): boolean {
    const name = withoutArticle(found);
    const [first = '', last = ''] = [name[0], name.at(-1)];
    // "But I" or "How", though there are a Paul I and a Bishop How
    if (last.length === 1 || (name.length === 1 && FUZZY_STOP_WORDS.has(last))) return false;
    const isFirstName = first.length === 1 || firstNames.has(first);
    // "James" is the apostle, though there is a William James.
    const isOfBible = name.length === 1 && firstNames.has(first) && isInBible(first);
    return (
      (surnames.has(last) && !isOfBible) || (name.length > 1 && isFirstName && !isInBible(last))
    );
  }

  /** Not "Many people", "Calvinists" or "Discussion". */
  function isSpeaker(name: Name): boolean {
    const last = name.at(-1) ?? '';
    return (
      isWriter(name) ||
      isOfScripture(name) ||
      books.some((book) => isNamed(last, book.name)) ||
      (isInBible(last) && library.isProperName(last)) ||
      library.isSpeaker(last)
    );
  }

  /** "Bonhoeffer", of whom the library need not know; neither "the NIV" nor the Emma of a story. */
  function isStranger(found: Name): boolean {
    const name = found.filter((word) => !CONJUNCTIONS.has(word));
    const last = name.at(-1) ?? '';
    return (
      /^[a-z]+$/.test(last) &&
      !name.some((word) => FUZZY_STOP_WORDS.has(word)) &&
      !isInBible(last) &&
      library.isProperName(last)
    );
  }

  /**
   * The writer of a book says what it tells. He and God speak for each other, and in a letter he also
   * says what he quotes. Whom a speech names otherwise, or not at all, is anybody whom its chapter names.
   */
  function speaksIn(name: Name, place: Place, isWritten = false): boolean {
    const { book, chapter, verse, commaVerse, rangeEnd } = place;
    const first = Number(verse ?? 1);
    const last = Number(rangeEnd ?? commaVerse ?? verse ?? LAST_VERSE);
    const speakers = bible.speakersIn(book, Number(chapter), first, last);
    const isSaidBy = (names: readonly string[]) =>
      speakers.some((speaker) => names.includes(speaker.toLowerCase()));
    const isHisBook = (part: string) => WRITERS[part]?.test(book) || isNamed(part, book);
    const isInLetter = isLetter(book);
    const isNameless =
      speakers.length > 0 === isInLetter || speakers.some((speaker) => !/^\p{Lu}/u.test(speaker));

    const parts = name.filter((part) => !FUZZY_STOP_WORDS.has(part) && !TITLES.has(part));
    if (isOfBook(name) || parts.length === 0) return true;
    return parts.some((part) => {
      const names = [part, ...OTHER_NAMES.filter((all) => all.includes(part)).flat()];
      if (isSaidBy(names)) return true;
      const speaksForGod = speakers.length === 0 || speakers.includes('') || isSaidBy(GOD);
      if (GOD.includes(part)) {
        return (
          isSaidBy([...GOD, 'jesus']) || speakers.every((it) => !it || isHisBook(it.toLowerCase()))
        );
      }
      if (isHisBook(part) && (speaksForGod || isWritten || isInLetter)) return true;
      return (
        isNameless &&
        (isInLetter || !names.includes('jesus')) &&
        bible
          .readVersions(book, Number(chapter), 1, LAST_VERSE)
          .some((text) => names.some((each) => isNamed(each, text)))
      );
    });
  }

  return { isInBible, isWriter, isSpeaker, isStranger, speaksIn };
}

/** Without "the" or "but". */
const withoutArticle = (name: Name) =>
  name[0] === 'the' || CONJUNCTIONS.has(name[0] ?? '') ? name.slice(1) : name;

const isOfBook = (name: Name) => OF_BOOK.has(name.at(-1) ?? '');
export const isOfScripture = (name: Name) => isOfBook(name) || GOD.includes(name.at(-1) ?? '');
