import { type BookInfo, findBook } from '@core/bible/books';
import { hebrewToEnglishRef } from '@core/bible/versification';
import type { VerseRef } from '../formats/bible';

/** Verses of the Greek that have other numbers in Hebrew: where they begin there and here. */
type Range = [
  book: string,
  chapter: number,
  first: number,
  last: number,
  hebrewChapter: number,
  hebrewFirst: number,
];

const WHOLE = 200;

const MOVED: Range[] = [
  ['Psalms', 9, 22, WHOLE, 10, 1],
  ['Psalms', 113, 1, 8, 114, 1],
  ['Psalms', 113, 9, WHOLE, 115, 1],
  ['Psalms', 114, 1, WHOLE, 116, 1],
  ['Psalms', 115, 1, WHOLE, 116, 10],
  ['Psalms', 146, 1, WHOLE, 147, 1],
  ['Psalms', 147, 1, WHOLE, 147, 12],
  ['1 Kings', 20, 1, WHOLE, 21, 1],
  ['1 Kings', 21, 1, WHOLE, 20, 1],
  ['Proverbs', 24, 35, 53, 30, 15],
  ['Proverbs', 24, 54, WHOLE, 31, 1],
  ['Daniel', 3, 91, WHOLE, 3, 24],
];

/** Lettered verses of the Greek that Hebrew has elsewhere. */
const LETTERED = new Map(
  [...'fghiklmnopqrst'].map((letter, index) => [`Proverbs 24:22${letter}`, index + 1]),
);

/**
 * The English place of a verse of the Septuagint; none where it goes beyond the Hebrew Bible. A
 * lettered verse, "2a", joins the one before it. Jeremiah keeps the order of the Greek.
 */
export function englishPlace(
  printed: BookInfo,
  chapter: number,
  label: string,
): VerseRef | undefined {
  const verse = Number.parseInt(label, 10);
  const isNehemiah = printed.name === 'Ezra' && chapter > 10;
  const book = isNehemiah ? findBook('Nehemiah') : printed;
  if (!book || (book.name === 'Psalms' && chapter > 150)) return undefined;
  if (book.name === 'Jeremiah') return { book, chapter, verse };
  // The prayer in the furnace, which Hebrew does not have.
  if (book.name === 'Daniel' && chapter === 3 && verse > 23 && verse < 91) {
    return { book, chapter, verse: 23 };
  }
  const agur = LETTERED.get(`${book.name} ${chapter}:${label}`);
  if (agur) return { book, chapter: 30, verse: agur };

  const hebrew = hebrewPlace(book.name, isNehemiah ? chapter - 10 : chapter, verse);
  const english = hebrewToEnglishRef(book.name, hebrew.chapter, hebrew.verse);
  return { book, chapter: english.chapter, verse: english.verse ?? 1 };
}

function hebrewPlace(name: string, chapter: number, verse: number) {
  for (const [book, from, first, last, to, hebrewFirst] of MOVED) {
    if (book === name && from === chapter && verse >= first && verse <= last) {
      return { chapter: to, verse: hebrewFirst + verse - first };
    }
  }
  // From Psalm 10 to 145 the Greek is one behind, since its Psalm 9 has two.
  const isBehind = name === 'Psalms' && chapter >= 10 && chapter <= 145;
  return { chapter: isBehind ? chapter + 1 : chapter, verse };
}
