import type { BookInfo } from '@core/bible/books';
import { type Bible, putVerse, verseAt } from '../formats/bible';
import { findUsfmBook } from '../formats/usfm';
import type { Folder } from '../step';
import { englishPlace } from './septuagintNumbers';

/** Esther and Daniel are named as the Greek forms of these books. */
const GREEK_BOOKS: Record<string, string> = { ESG: 'EST', DAG: 'DAN' };

const PIECES = /\\(\w+) ?(?:\{([^{}]*)\})?|[^\\]+/g;

/** The words of each verse, in English numbers as far as the Greek order allows. */
export function readSeptuagint(source: Folder): Bible<string[]> {
  const bible: Bible<string[]> = new Map();
  for (const path of source.list().filter((name) => name.endsWith('_src.tex'))) {
    const [, code = ''] = /(\w{3})_src/.exec(path) ?? [];
    const book = findUsfmBook(GREEK_BOOKS[code] ?? code);
    if (book) readBook(source.text(path), book, bible);
  }
  return bible;
}

function readBook(text: string, printed: BookInfo, bible: Bible<string[]>): void {
  let [chapter, verse] = [0, ''];
  for (const [piece, command, argument = '1'] of text.matchAll(PIECES)) {
    if (command && /Chap/.test(command)) [chapter, verse] = [Number(argument), ''];
    else if (command === 'VerseOne' || command === 'VS') verse = argument;
    // Lamentations has a sentence before its first verse.
    else if (command === 'IP') [chapter, verse] = [1, '1'];
    const place = verse && englishPlace(printed, chapter, verse);
    if (command || !place) continue;
    const words = piece.replace(/[{}]/g, ' ').split(/\s+/).map(printedWord);
    putVerse(bible, place, [...(verseAt(bible, place) ?? []), ...words.filter(Boolean)]);
  }
}

/** Some capitals have their breathing before them as an apostrophe. */
function printedWord(word: string): string {
  return word.replace(/^ʼ/, '').replaceAll('ʼ', '’').normalize();
}
