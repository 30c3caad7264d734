/*
 * Rewrites references with Roman chapters as spoken numbers, in two stages. The loop replaces
 * those that findScriptureRefs locates and copies the text between them; three replacements then
 * treat the numerals that are left, after a book, after a chapter word, or after a place already
 * spoken. All of them build their wording in speak.
 */
import { BOOK_NAME_FORMS, readsAsBook, resolveRefBookName } from '@core/bible/references/bookNames';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { parseRomanNumeral } from '@core/bible/references/romanNumerals';
import type { Citation } from '@core/bible/references/scriptureRef';
import { endOf } from '@core/text/spans';
import { verseExists } from '@/scripture/verseCounts';
import { sayBook } from './speakBookNames';

const NUMERAL = /(?<![a-z])[ivxlcdm]+(?=[.:]|$)/gi;
const LONE_NUMERAL = String.raw`\s+(?![cl]\b)([ivxlc]+)\b`;
const BOOK_AND_CHAPTER = new RegExp(`(${BOOK_NAME_FORMS})(\\.?)${LONE_NUMERAL}`, 'g');
const CHAPTER_WORD = new RegExp(
  String.raw`\b(?:[Cc]h(?:ap)?s?\.|[Cc]hapters?)${LONE_NUMERAL}(?:[.,:]\s*(\d+)\b)?`,
  'g',
);
/** "Acts ii. 38 and x. 48", "Rev. ii and iii"; "and v. 41" is a verse. */
const ONE_MORE =
  /((?:chapter|Psalm) \d+(?: verses? \d+(?: (?:and|through) \d+)?)?,? (?:and|to|with|or) )(?![ivlc]\b)([ivxlc]+)\b(?:\.\s*(\d+)\b)?/g;

/** A voice would spell "Luke xviii. 1" letter by letter. */
export function speakRomanChapters(text: string): string {
  let spoken = '';
  let end = 0;
  for (const ref of findScriptureRefs(text, { verseExists })) {
    const printed = text.slice(ref.index, endOf(ref));
    // "II. Cor. v. 17" has the book's number before it.
    const numeral = [...printed.matchAll(NUMERAL)].at(-1);
    // A skipped reference leaves "end" where it was, so the next slice carries it over unchanged.
    if (!numeral || String(parseRomanNumeral(numeral[0])) !== ref.chapter) continue;
    // In a list only the first reference names its book.
    const isNamed = /[a-z]/i.test(printed.slice(0, numeral.index));
    // "First John" has its number before the reference.
    const book = /^[A-Z][a-z]/.test(printed) ? ref.book.replace(/^\d /, '') : ref.book;
    spoken += text.slice(end, ref.index) + speak({ ...ref, book: isNamed ? book : '' });
    end = endOf(ref);
  }
  // The order counts: "chaps. v and vi" must first become "chapter 5 and vi", because ONE_MORE
  // looks for a spoken place before its numeral.
  return (spoken + text.slice(end))
    .replace(BOOK_AND_CHAPTER, (printed, form: string, mark: string, roman: string) =>
      readsAsBook(form, mark)
        ? speak({ book: resolveRefBookName(form), chapter: `${parseRomanNumeral(roman)}` })
        : printed,
    )
    .replace(CHAPTER_WORD, (_, roman: string, verse?: string) => speakPlace(roman, verse))
    .replace(ONE_MORE, (_, before: string, roman: string, verse?: string) => {
      return before + speakPlace(roman, verse);
    });
}

function speakPlace(roman: string, verse = ''): string {
  return speak({ book: '', chapter: `${parseRomanNumeral(roman)}`, verse });
}

function speak({ book, chapter, ...ref }: Pick<Citation, 'book' | 'chapter'> & Partial<Citation>) {
  // With an empty book the trim removes the leading space, which leaves "chapter 9".
  const place =
    book === 'Psalms' ? `Psalm ${chapter}` : `${sayBook(book)} chapter ${chapter}`.trim();
  const { verse, commaVerse, rangeEnd } = ref;
  if (!verse) return place;
  // Verse 4 with commaVerse 7 gives "verses 4 and 7"; verse 3 with rangeEnd 5 gives "verses 3
  // through 5".
  const more = (commaVerse ? ` and ${commaVerse}` : '') + (rangeEnd ? ` through ${rangeEnd}` : '');
  return `${place} ${more ? 'verses' : 'verse'} ${verse}${more}`;
}
