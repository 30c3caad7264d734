/** The men whom an answer may name as speakers. */
import { books } from '@core/bible/books';
import { FUZZY_STOP_WORDS } from '@core/text/fuzzy/tokens';
import { plainWords } from '@core/text/plainWords';
import { isOfScripture } from './bibleSpeakers';
import type { PrintedTexts } from './lookUp';
import { isNamed, type Name } from './speakers';

/** "As Bonhoeffer said" */
const CONJUNCTIONS = new Set(['and', 'as', 'but', 'so', 'then', 'when', 'yet']);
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

  return { isInBible, isWriter, isSpeaker, isStranger };
}

/** Without "the" or "but". */
const withoutArticle = (name: Name) =>
  name[0] === 'the' || CONJUNCTIONS.has(name[0] ?? '') ? name.slice(1) : name;
