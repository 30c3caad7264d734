import { books } from '@core/bible/books';
import { type Bible, mapVerses, putVerse } from '../formats/bible';
import type { Folder } from '../step';

const VERSE_LINE = /^\[(\d+):(\d+)\](.*)/gm;
const NO_BLANK_AFTER_MARK = /(?<=[a-z][,.;:!?][’”]?)(?=[A-Za-z])/g;
const ENDS_IN_LINE_OPENING = /^(.+?)(against|and|are|as|from|like|of|that|they|to|until|will)$/;

/** The file has a heading for each book in the usual order, and a line "[1:2] …" for each verse. */
export function bsbTexts(source: Folder): Bible<string> {
  const bible: Bible<string> = new Map();
  const sections = source.text('bsb.txt').split(/^### /m).slice(1);
  for (const [index, book] of books.entries()) {
    for (const [, chapter, verse, text = ''] of sections[index]?.matchAll(VERSE_LINE) ?? []) {
      putVerse(bible, { book, chapter: Number(chapter), verse: Number(verse) }, text);
    }
  }
  return partJoinedLines(bible);
}

/**
 * In Zechariah's poetry the source has lost the blank between lines: "impoverish herand cast her
 * wealth into the sea,and". There, a word that no other book knows is parted.
 */
function partJoinedLines(bible: Bible<string>): Bible<string> {
  const others = [...bible].flatMap(([book, chapters]) =>
    book.abbrev === 'Zech' ? [] : chapters.flat(),
  );
  const known = new Set(others.join(' ').match(/[A-Za-z]+/g));
  const part = (word: string) =>
    known.has(word) ? word : word.replace(ENDS_IN_LINE_OPENING, '$1 $2');

  return mapVerses(bible, (text, { book }) => {
    const parted = text.replace(NO_BLANK_AFTER_MARK, ' ');
    return book.abbrev === 'Zech' ? parted.replace(/[A-Za-z]+/g, part) : parted;
  });
}
