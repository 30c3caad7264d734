/** The men whom an answer may name as speakers, and where in the Bible each of them speaks. */
import { books, findBook } from '@core/bible/books';
import type { Citation } from '@core/bible/references/scriptureRef';
import { LAST_VERSE } from '@core/search/passages';
import { FUZZY_STOP_WORDS } from '@core/text/fuzzy/tokens';
import { plainWords } from '@core/text/plainWords';
import type { PrintedTexts } from './lookUp';
import { isNamed, type Name } from './speakers';
import { isSpeakerIn, reportsOf } from './speeches';

/** Without a verse it is a whole chapter. */
export type Place = Pick<Citation, 'book' | 'chapter'> & Partial<Citation>;

/** "As Bonhoeffer said" */
const CONJUNCTIONS = new Set(['and', 'as', 'but', 'so', 'then', 'when', 'yet']);
/** Their words are those of the whole Bible. */
const OF_SCRIPTURE = new Set(
  'god lord jehovah yahweh father spirit bible scripture scriptures word gospel testament greek hebrew'.split(
    ' ',
  ),
);
/** So are theirs, where no name stands with them. */
const TITLES = new Set('psalmist apostle prophet evangelist preacher baptist king'.split(' '));
const OTHER_NAMES = [
  'paul saul',
  'peter simon cephas',
  'abraham abram',
  'sarah sarai',
  'jacob israel',
  'jesus christ saviour savior lord',
  'mary mother',
].map((names) => names.split(' '));

const WRITERS: Record<string, readonly string[]> = {
  moses: ['Genesis', 'Exodus', 'Leviticus', 'Numbers', 'Deuteronomy'],
  david: ['Psalms'],
  solomon: ['Proverbs', 'Ecclesiastes', 'Song of Solomon'],
  jeremiah: ['Lamentations'],
  luke: ['Acts'],
  john: ['Revelation'],
};
/** By the places of the books. */
const isLetter = (id: number) => id >= 45 && id <= 65;
const isOfPaul = (id: number) => id >= 45 && id <= 58;
/** Where Jesus speaks: in the Gospels and Acts, to the Corinthians, and in Revelation. */
const JESUS_SPEAKS = new Set([40, 41, 42, 43, 44, 46, 47, 66]);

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

  /** In a letter its writer speaks, and elsewhere whoever is said to; a book speaks itself. */
  function speaksIn(name: Name, { book, chapter, verse, rangeEnd }: Place): boolean {
    const { id = 0 } = findBook(book) ?? {};
    const parts = name.filter((part) => !FUZZY_STOP_WORDS.has(part) && !TITLES.has(part));
    if (isOfScripture(name) || parts.length === 0) return true;
    return parts.some((part) => {
      if (WRITERS[part]?.includes(book) || isNamed(part, book)) return true;
      const isJesus = /^(?:jesus|christ|saviour|savior)$/.test(part);
      const names = OTHER_NAMES.find((all) => all.includes(part)) ?? [part];
      const read = (first: number, last: number) =>
        bible.readVersions(book, Number(chapter), first, last, 'BSB')[0] ?? '';
      const first = Number(verse ?? 1);
      if (isLetter(id)) {
        // "Isaiah says, “Lord, who has believed our message?”"
        const told = verse ? read(first - 1, Number(rangeEnd ?? verse)) : '';
        const isQuoted = names.some((each) => isNamed(each, told));
        return (part === 'paul' && isOfPaul(id)) || (isJesus && JESUS_SPEAKS.has(id)) || isQuoted;
      }
      const reports = verse
        ? reportsOf(read(1, first - 1), read(first, Number(rangeEnd ?? verse)))
        : [];
      const verdicts = reports.map((report) => {
        const found = names.map((each) => isSpeakerIn(each, report));
        return found.includes(true) || (found.includes(undefined) ? undefined : false);
      });
      if (verdicts.length > 0 && verdicts.every((it) => it === false)) return false;
      if (isJesus) return JESUS_SPEAKS.has(id);
      return bible
        .readVersions(book, Number(chapter), 1, LAST_VERSE)
        .some((text) => names.some((each) => isNamed(each, text)));
    });
  }

  return { isInBible, isWriter, isSpeaker, isStranger, speaksIn };
}

const withoutArticle = (name: Name) => (name[0] === 'the' ? name.slice(1) : name);

export const isOfScripture = (name: Name) => OF_SCRIPTURE.has(name.at(-1) ?? '');
