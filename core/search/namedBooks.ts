/*
 * Narrows a list of books to those that a typed text names by author and title together, comparing
 * word families so that the exact form of a word matters less.
 */
import { invertName, splitNames } from '../citations/names';
import { wordFamily } from './wordFamily';
import { writtenWords } from './words';

/** The books that are asked for by author and title: "Calvin Institutes", "Augustine’s Confessions". */
export function booksNamedBy<Book extends { author: string; title: string }>(
  typed: string,
  books: readonly Book[],
): Book[] {
  const asked = familiesIn(typed);
  return books.filter(({ author, title }) => {
    const surnames = splitNames(author).flatMap((name) => invertName(name).split(',')[0] ?? []);
    const names = familiesIn(author);
    // Words of the author's name don't count as title words, so typing the name alone can't meet
    // the second condition below.
    const titleWords = familiesIn(title).filter((word) => !names.includes(word));
    return (
      asked.every((word) => names.includes(word) || titleWords.includes(word)) &&
      asked.some((word) => titleWords.includes(word)) &&
      familiesIn(surnames.join(' ')).some((word) => asked.includes(word))
    );
  });
}

const familiesIn = (text: string): string[] => writtenWords(text).map(wordFamily);
